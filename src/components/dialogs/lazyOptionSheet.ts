import { lazyComponent } from '../layout/lazyComponent'
import type OptionSheet from './OptionSheet.vue'

/** For screens that open often and are rarely asked for their sheet. */
export const LazyOptionSheet = lazyComponent(() => import('./optionSheetScript')) as typeof OptionSheet
