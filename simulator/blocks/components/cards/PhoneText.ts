import PhoneText from '@/components/cards/PhoneText.vue'
import { block } from '../../block'

const several = '13812345678/13900001111/0571-88886666-801/13700002222'

export default block(
  PhoneText,
  {
    'numbers in a text': { text: '请先联系李娜13812345678，无人接听时拨打门店电话0571-88886666-801' },
    'one number': { text: '李娜 13812345678，备用 13900001111', number: '13812345678' },
    'a long one': { text: `李娜 ${several}`, number: several },
    'no number': { text: '车主下午在家，请提前联系' },
  },
  { within: 'card' },
)
