import RegionPicker from '@/components/pickers/RegionPicker.vue'
import type { RegionSettings } from '@/components/pickers/region/settings'
import { block } from '../../block'

const given = (addressModel: Partial<RegionSettings>) => ({ show: false, addressModel })

export default block(RegionPicker, {
  'as it comes': given({}),
  'a district preselected, with rows for no choice': given({
    currentCode: '110105',
    openColumnsPlaceholder: true,
  }),
  'type 1: a district and its neighbours': given({ showType: 1, currentCode: '330108' }),
  'type 1: an unknown code': given({ showType: 1, currentCode: '999999' }),
  'type 2: provinces and cities': given({ showType: 2 }),
  'type 2: the cities and districts of a province': given({ showType: 2, currentCode: '330108' }),
  'type 4: within a city': given({ showType: 4, currentCode: '330100' }),
  'disabled regions, the buttons below': given({
    disabledOptions: ['110000', '120102'],
    toolbarPosition: 'bottom',
  }),
  'read-only': given({ currentCode: '330108', readonly: true }),
  'search, notice, hot cities and reset': given({
    currentCode: '330108',
    openSearch: true,
    noticeText: '偏远地区的上门时间以客服确认为准',
    popularCityList: ['杭州市', '宁波市', '320500', '广州市', '深圳市', '乌鲁木齐市'],
    showResetBtn: true,
  }),
  'offers a copied address': given({ openClipboardFunction: true }),
})
