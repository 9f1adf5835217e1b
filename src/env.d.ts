/// <reference types="vite/client" />
/// <reference types="vant" />
import type { Settings } from '../build/settings'

declare global {
  /** Deployment settings and master-data codes; every read is replaced by its value at build time. */
  const config: Readonly<Settings>
}
