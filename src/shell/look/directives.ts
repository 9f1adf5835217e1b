import type { Directive } from 'vue'

/** Marks a label with a red star, unless the directive's value is false. */
export const required: Directive<HTMLElement, boolean | undefined> = {
  mounted(element, { value }) {
    element.classList.add('required')
    star(element, value)
  },
  updated: (element, { value }) => star(element, value),
}

function star(element: HTMLElement, wanted = true) {
  const existing = element.querySelector(':scope > .required-star')
  if (!wanted) existing?.remove()
  else if (!existing) {
    const mark = document.createElement('span')
    mark.className = 'required-star'
    mark.textContent = '*'
    element.append(mark)
  }
}

const focusInside = (element: HTMLElement, { value }: { value: boolean }) => {
  if (value) element.querySelector('input')?.focus()
}

/** Puts the cursor into the first field inside the element while the directive's value is true. */
export const focus: Directive<HTMLElement, boolean> = { mounted: focusInside, updated: focusInside }
