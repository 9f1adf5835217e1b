import CopyText from '@/components/cards/CopyText.vue'
import { block } from '../../block'

export default block(CopyText, { plain: { text: 'LSVAA4187E2100001' } }, { within: 'card' })
