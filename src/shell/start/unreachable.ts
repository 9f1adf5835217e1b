/** Shown when a screen's scripts could not be loaded. */
export const unreachable = '页面加载失败，请检查网络后重试'

/** For `<LoadedContent>`, in place of a screen whose scripts could not be loaded. */
export const missingScreen = {
  data: undefined,
  loading: false,
  failed: true,
  reason: unreachable,
  reload: async () => location.reload(),
}

// Looks like the other screens, whose styles are missing here: they come with the framework.
const button =
  'padding: 12px 24px; border: 1px solid; border-radius: 10px; background: #fff; color: #1560db; font: inherit'
const page = `
  <div style="padding: 120px 32px; color: #4e5969; font: 16px sans-serif; text-align: center">
    <p>${unreachable}</p>
    <button style="${button}" onclick="location.reload()">重新加载</button>
  </div>`

/** Shows the same text with a reload button, if the framework's own script could not be loaded. */
export function offerReload(): void {
  const show = () => (document.body.innerHTML = page)
  // The first script runs before there is a body.
  if (document.readyState === 'loading') addEventListener('DOMContentLoaded', show)
  else show()
}
