import { lazyComponent } from '../layout/lazyComponent'
import type OptionSheet from './OptionSheet.vue'

/** An `<OptionSheet>` whose script is loaded later, for screens that are opened often and whose sheet rarely is. */
export const LazyOptionSheet = lazyComponent(() => import('./optionSheetScript')) as typeof OptionSheet
