import { createApp } from 'vue'
import App from './App.vue'
import { createAppRouter } from './router'
import { focus, required } from './shell/look/directives'
import { holdFirstView } from './shell/start/firstView'
import { reportUncaught } from './shell/util/reportUncaught'
import 'vant/es/style/base.css'
import './shell/look/theme.css'

/** Draws the page once its first screen's scripts have come, or have failed to. */
export async function mountApp(): Promise<void> {
  const router = createAppRouter()
  const app = createApp(App).use(router).directive('required', required).directive('focus', focus)
  app.config.errorHandler = reportUncaught
  await router.isReady().catch(() => undefined)
  const page = document.getElementById('app')!
  holdFirstView(page)
  app.mount(page)
}
