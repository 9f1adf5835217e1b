import { lazyComponent } from '../layout/lazyComponent'

/** The kit's action sheet for screens that open often and are rarely asked for it. */
export const LazyActionSheet = lazyComponent(() => import('./actionSheet'))
