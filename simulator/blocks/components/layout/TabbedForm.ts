import TabbedForm from '@/components/layout/TabbedForm.vue'
import { block } from '../../block'

export default block(
  TabbedForm,
  { 'one page left out': { pages: { result: '访问结果', fees: false, files: '附件' } } },
  { slots: { result: '访问结果的内容', files: '附件的内容' } },
)
