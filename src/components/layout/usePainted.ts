import { onMounted, ref } from 'vue'
import { afterPaint } from '@/shell/start/firstView'

/** Becomes true when what the component showed at first has been painted. */
export function usePainted() {
  const painted = ref(false)
  onMounted(() => afterPaint(() => (painted.value = true)))
  return painted
}
