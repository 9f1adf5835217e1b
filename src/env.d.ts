/// <reference types="vite/client" />
/// <reference types="vant" />
import type { DefineComponent } from 'vue'
import type { Settings } from '../build/settings'

declare global {
  /** Deployment settings and master-data codes; every read is replaced by its value at build time. */
  const config: Readonly<Settings>
}

declare module 'vue' {
  interface GlobalComponents {
    /** The deployment's renderer of published forms. */
    'form-qn': DefineComponent<{ code?: string | null; labelCode?: string | null; targetId?: string | null }>
  }
}
