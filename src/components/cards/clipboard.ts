/** Copies by selecting the text in a field: old web views and pages without HTTPS have no `navigator.clipboard`. */
export function copyText(text: string): boolean {
  const field = document.createElement('textarea')
  field.value = text
  // Keeps the keyboard down.
  field.readOnly = true
  field.style.cssText = 'position: fixed; top: 0; opacity: 0'
  document.body.append(field)
  field.select()
  field.setSelectionRange(0, text.length)
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}
