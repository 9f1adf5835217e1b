import BottomSheet from '@/components/dialogs/BottomSheet.vue'
import { block } from '../../block'
import { long } from '../../samples'

export default block(
  BottomSheet,
  {
    plain: { show: false, title: '施工团队' },
    'to be confirmed, with a long title': { show: false, title: long.slice(0, 18), confirmText: '确认' },
    tall: { show: false, title: '门店', tall: true },
  },
  { slots: { default: long } },
)
