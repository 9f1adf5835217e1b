import { later } from './later'

/** The kit's action sheet for screens that open often and are rarely asked for it. */
export const LaterSheet = later(() => import('./actionSheet'))
