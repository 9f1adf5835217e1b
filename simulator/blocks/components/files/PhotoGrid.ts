import PhotoGrid from '@/components/files/PhotoGrid.vue'
import { block } from '../../block'
import { photos } from '../../samples'

const pictures = photos().filter(({ fileType }) => fileType === 'jpg')

export default block(
  PhotoGrid,
  {
    'named, with a video': { photos: photos(), named: true },
    'titles without saving': { photos: photos(), viewer: 'titled' },
    'to be edited': { photos: pictures, editable: true, addable: true, wanted: '2-9张' },
    'photos on their way': { photos: pictures.slice(0, 1), editable: true, addable: true, busy: true },
    disabled: { photos: pictures.slice(0, 1), editable: true, addable: true, disabled: true },
    'a photo that is gone': { photos: [{ url: '' }, { url: '/phone/nothing.jpg' }] },
  },
  { within: 'card' },
)
