import type { Router } from 'vue-router'

let current: Router

export const holdRouter = (router: Router) => (current = router)

/** The page's router, for what runs outside a component's set-up. */
export const router = () => current
