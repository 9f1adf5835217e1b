import { createApp } from 'vue'
import { askAhead } from './ahead'
import App from './App.vue'
import { createAppRouter } from './routes'
import { bridge, getPlatformInfo, pageFunction } from './shell/bridge'
import { focus, required } from './shell/look/directives'
import { startConsole } from './shell/start/debugConsole'
import { acceptLogin, isLoggedIn } from './shell/session'
import { reportUncaught } from './shell/util/reportUncaught'
import './shell/look/theme.css'

// Before any screen exists: its first requests must not leave with what an earlier user left in the session.
if (getPlatformInfo()) acceptLogin(bridge.getLoginInfo())
else pageFunction('getLoginInfo', acceptLogin, 'stay')
if (isLoggedIn()) void askAhead(location.hash)

const app = createApp(App)
app.config.errorHandler = reportUncaught
app.directive('required', required).directive('focus', focus)
app.use(createAppRouter())
startConsole()
app.mount('#app')
