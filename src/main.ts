// The first script of every page. It runs without the framework, so that the servers work while that is loading.
import { openAhead } from './ahead'
import { bridge, getPlatformInfo, pageFunction } from './shell/bridge'
import { acceptLogin, forgetLogin } from './shell/session'
import { startConsole } from './shell/start/debugConsole'
import { offerReload } from './shell/start/unreachable'

if (getPlatformInfo()) {
  // First of all: no request may leave with the login of an earlier user, which may still be in the session. A Linux
  // browser passes for Android, too, but has no phone to hand over another login.
  if (Reflect.get(window, 'NativeInterface')?.getLoginInfo) forgetLogin()
  acceptLogin(bridge.getLoginInfo())
} else pageFunction('getLoginInfo', acceptLogin, 'stay')

void openAhead(location.hash).then(() => {
  const framework = import('./mount')
  startConsole()
  return framework.then(({ mountApp }) => mountApp(), offerReload)
})
