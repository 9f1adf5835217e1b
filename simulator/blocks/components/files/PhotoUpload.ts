import PhotoUpload from '@/components/files/PhotoUpload.vue'
import { block } from '../../block'
import { photos } from '../../samples'

const example = '/phone/files/examples/车头45度照片.jpg'

export default block(
  PhotoUpload,
  {
    empty: { photos: [] },
    'one photo, as in the example': {
      photos: [],
      limit: 1,
      example,
      exampleTexts: { title: '车头45度照片', hint: '需拍到完整车牌' },
    },
    'up to three, with remarks': { photos: photos().slice(0, 1), limit: 3, remarks: true },
    'sharing a limit of ten that is reached': { photos: photos().slice(0, 2), wish: { shared: 10 } },
  },
  { within: 'card' },
)
