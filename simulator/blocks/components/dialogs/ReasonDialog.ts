import ReasonDialog from '@/components/dialogs/ReasonDialog.vue'
import { block } from '../../block'
import { long } from '../../samples'

const closed = { show: false, modelValue: '' }

export default block(ReasonDialog, {
  'with a reason': { ...closed, title: '取消接单', required: '原因不能为空', placeholder: '请输入原因' },
  'asking for agreement': {
    ...closed,
    title: '客户要求改约',
    text: '是否同意改约申请？',
    decline: '拒绝',
    confirmText: '同意',
    required: '请填写拒绝原因',
    max: 100,
  },
  'long texts': {
    ...closed,
    title: '驳回施工结果并退回上一步',
    text: long,
    modelValue: long,
    rows: 3,
    max: 200,
  },
})
