import { createApp } from 'vue'
import '../../src/shell/look/theme.css'
import Desk from './Desk.vue'

createApp(Desk).mount('#desk')
