/** A screen's scripts did not come. */
export const unreachable = '页面加载失败，请检查网络后重试'

const page = `
  <div style="padding: 120px 32px; font: 16px sans-serif; text-align: center">
    <p>${unreachable}</p>
    <button style="padding: 12px 24px; font: inherit" onclick="location.reload()">重新加载</button>
  </div>`

/** Says the same without the framework, whose own script did not come. */
export function offerReload(): void {
  const show = () => (document.body.innerHTML = page)
  // The first script runs before there is a body.
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', show)
  else show()
}
