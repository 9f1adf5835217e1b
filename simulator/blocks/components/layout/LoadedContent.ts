import LoadedContent from '@/components/layout/LoadedContent.vue'
import type { Screen } from '@/shell/screen/useScreen'
import { block } from '../../block'

const state = (screen: Partial<Screen>) => ({
  screen: { data: undefined, loading: false, failed: false, reload: async () => {}, ...screen },
})

export default block(
  LoadedContent,
  {
    loading: state({ loading: true }),
    loaded: state({ data: {} }),
    'nothing there': state({}),
    failed: state({ failed: true }),
    'failed for a reason': state({ failed: true, reason: '您没有查看该工单的权限，请联系班组长' }),
    'failed to load again': state({ data: {}, failed: true }),
  },
  { slots: { default: '工单内容' } },
)
