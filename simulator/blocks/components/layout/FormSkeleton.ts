import FormSkeleton from '@/components/layout/FormSkeleton.vue'
import { block } from '../../block'

export default block(FormSkeleton, { 'while a form loads': {} })
