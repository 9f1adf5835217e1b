import LoadedContent from '@/components/layout/LoadedContent.vue'
import { block } from '../../block'

const resting = { ready: false, loading: false, failed: false }

export default block(
  LoadedContent,
  {
    loading: { ...resting, loading: true },
    loaded: { ...resting, ready: true },
    'nothing there': resting,
    failed: { ...resting, failed: true },
    'failed for a reason': { ...resting, failed: true, reason: '您没有查看该工单的权限，请联系班组长' },
    'failed to load again': { ...resting, ready: true, failed: true },
  },
  { slots: { default: '工单内容', skeleton: '骨架' } },
)
