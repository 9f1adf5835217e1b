import FileUpload from '@/components/files/FileUpload.vue'
import { block } from '../../block'
import { allTypes, files, long, photos, picturesOnly } from '../../samples'

const item = { name: '现场照片', remark: '需拍到车牌或门牌' }
const url = '/phone/files/examples/现场照片.jpg'

export default block(
  FileUpload,
  {
    'pictures, empty': { item: { ...item, url }, types: picturesOnly, files: [], required: true },
    'pictures, full': { item, types: picturesOnly, files: photos().slice(0, 2), max: 2 },
    'any files, empty': { item: { name: '签收材料', url }, types: allTypes, files: [] },
    'any files, filled': {
      item: { name: '签收材料', remark: long },
      types: allTypes,
      files: files(),
      max: 9,
    },
    disabled: { item, types: allTypes, files: files().slice(0, 1), disabled: true },
  },
  { within: 'card' },
)
