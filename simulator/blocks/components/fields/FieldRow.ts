import FieldRow from '@/components/fields/FieldRow.vue'
import { block } from '../../block'
import { long } from '../../samples'

export default block(
  FieldRow,
  {
    empty: { label: '结算单位', placeholder: '请选择结算单位', required: true },
    filled: { label: '结算单位', text: '华岳汽车金融杭州分公司' },
    'long text': { label: '施工详细地址与车位', text: long },
    disabled: { label: '结算单位', text: '华岳汽车金融杭州分公司', disabled: true },
    wrong: { label: '结算单位', placeholder: '请选择', required: true, error: '请选择结算单位' },
  },
  { within: 'fields' },
)
