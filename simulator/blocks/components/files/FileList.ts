import FileList from '@/components/files/FileList.vue'
import { block } from '../../block'
import { files, photos } from '../../samples'

export default block(
  FileList,
  {
    'any files': { files: files(), title: '签收材料' },
    pictures: { files: photos(), grid: true },
  },
  { within: 'card' },
)
