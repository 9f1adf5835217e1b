/** Runs in the page. Returns the texts and placeholders with a contrast under 4.5: too pale to read in daylight. */
export function paleTexts() {
  const light = (colour: string) => {
    const [red, green, blue] = colour.match(/[\d.]+/g)!.map((part) => {
      const share = Number(part) / 255
      return share > 0.04 ? ((share + 0.055) / 1.055) ** 2.4 : share / 12.92
    })
    return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue! + 0.05
  }
  const groundOf = (one: Element): string => {
    const { backgroundColor } = getComputedStyle(one)
    return backgroundColor.startsWith('rgba') ? groundOf(one.parentElement!) : backgroundColor
  }
  const isEmptyField = (one: Element) => one.matches(':placeholder-shown')
  const hasText = (one: Element) =>
    [...one.childNodes].some((part) => part instanceof Text && part.data.trim())
  const isPale = (one: Element) => {
    const ink = light(getComputedStyle(one, isEmptyField(one) ? '::placeholder' : null).color)
    const ground = light(groundOf(one))
    return Math.max(ink, ground) / Math.min(ink, ground) < 4.5
  }
  return [...document.querySelectorAll('#app *')]
    .filter(
      (one) => (hasText(one) || isEmptyField(one)) && one.checkVisibility() && !one.closest(':disabled'),
    )
    .filter(isPale)
    .map((one) => one.textContent || one.getAttribute('placeholder'))
}
