import { onActivated, onBeforeUnmount, onDeactivated, onMounted } from 'vue'
import { pageFunction, type PageFunctionName, type PageFunctions } from '../bridge/pageFunction'

/** Offers a function to the phone while the calling screen is in sight. */
export function usePageFunction<Name extends PageFunctionName>(
  name: Name,
  handler: (...args: PageFunctions[Name]) => void,
): void {
  let release = () => {}
  const offer = () => void (release = pageFunction(name, handler, 'stay'))
  onMounted(offer)
  onActivated(offer)
  onDeactivated(() => release())
  onBeforeUnmount(() => release())
}
