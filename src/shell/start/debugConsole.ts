import { decrypted, dfClient } from '../http/request'
import { getLoginInfo } from '../session'

/** Shows a debug console inside the page to users with the debug role. A failed request for the roles is ignored. */
export function startConsole(): void {
  getLoginInfo(async () => {
    try {
      const { data } = await dfClient.post('Membership/GetUserAppRoles')
      const roles = (await decrypted(data)) as { id?: string }[] | null
      if (!roles?.some(({ id }) => id === config.ROLES_KZTGLY)) return
      const { default: Console } = await import('vconsole')
      new Console()
    } catch {
      // The page works without it.
    }
  })
}
