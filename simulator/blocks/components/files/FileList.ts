import FileList from '@/components/files/FileList.vue'
import { block } from '../../block'
import { files } from '../../samples'

export default block(
  FileList,
  {
    'any files': { files: files(), title: '签收材料' },
  },
  { within: 'card' },
)
