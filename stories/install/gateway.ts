import type { Page } from '@playwright/test'

/** The servers carry out the next request to this path, but the page gets the gateway's time-out as its response. */
export const timeOutOnce = (page: Page, path: string) =>
  page.route(
    `**/${path}`,
    async (route) => {
      await route.fetch()
      await route.fulfill({ status: 504, contentType: 'text/html', body: '<html>Gateway Time-out</html>' })
    },
    { times: 1 },
  )

export const staleOrder = '当前工单状态异常，请稍后刷新列表重试！'
