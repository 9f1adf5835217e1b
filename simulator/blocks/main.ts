import { createApp } from 'vue'
import { createRouter, createWebHashHistory } from 'vue-router'
import App from '@/App.vue'
import { bridge, getPlatformInfo, pageFunction } from '@/shell/bridge'
import { focus, required } from '@/shell/look/directives'
import { acceptLogin } from '@/shell/session'
import '@/shell/look/theme.css'
import BlockIndex from './BlockIndex.vue'
import BlockFolder from './BlockFolder.vue'

if (getPlatformInfo()) acceptLogin(bridge.getLoginInfo())
else pageFunction('getLoginInfo', acceptLogin, 'stay')

const router = createRouter({
  history: createWebHashHistory(),
  routes: [
    { path: '/', name: 'index', component: BlockIndex },
    { path: '/:id', name: 'folder', component: BlockFolder, props: true },
  ],
  scrollBehavior: ({ hash }) => (hash ? { el: hash } : { top: 0 }),
})

createApp(App).directive('required', required).directive('focus', focus).use(router).mount('#app')
