import { defineAsyncComponent } from 'vue'

/** The kit's action sheet for screens that open often and are rarely asked for it: it loads when first shown. */
export const LaterSheet = defineAsyncComponent(() => import('./actionSheet'))
