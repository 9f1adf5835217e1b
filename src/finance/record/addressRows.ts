import type { VisitRecord } from '@/api/finance/visitRecord'
import { codeOptions } from '@/shell/display'
import { addressCondition, reachable } from '../codes'
import { Category } from '../order'
import { callNotes, contactCards, uploadCall, withFlags } from './contactRows'
import { heading, questionsOn, wordOptions, yesOr, type Row, type Rows, type Setting } from './rows'

const { city, countryside, workplace } = Category

/** Questions that are asked only for some details of the address's validity, a few also in one category only. */
export const detailTexts: [key: keyof VisitRecord, asks: string, details: number[], category?: number][] = [
  ['Upholstery', '请填写外部房屋构造/室内装潢', [0, 1, 7]],
  ['Returnfrequency', '请填写客户返回户籍频率/是否开合同车返回', [1], countryside],
  ['Demolition', '请填写拆迁时间/是否有拆迁房/是否回迁/回迁地', [3], city],
  ['UnitSize', '请填写单位规模/经营方向/客户职位/单位电话', [8], workplace],
  ['BusinessDirection', '请填写经营方向/经营规模', [9], workplace],
  ['ConfirmedPerson', '请填写证实人/电话', [11], workplace],
  ['AddressInfoRemark', '请说明情况', [14]],
]

const kin = '见亲属'
const met = wordOptions(['见客户', kin, '见共借人/担保人'])
const metNumbered = wordOptions(['见到客户/共有人', '见到家人', '见到朋友/邻居', '见到物业/居（村）委会'])
const letter = [
  ['是', '是'],
  ['否', '否'],
] as const
const explain = '请说明情况'

function validity(answers: VisitRecord, label: string): Row {
  const { addressType: category, AddressInfoTopCode: top, AddressInfoChildCode: detail } = answers
  const onPick = (AddressInfoTopCode: number, AddressInfoChildCode: number | null) => {
    answers.AddressInfoTopCode = AddressInfoTopCode
    answers.AddressInfoChildCode = AddressInfoChildCode
    answers.GateColor = ''
    answers.Renovation = ''
  }
  return { control: 'validity', props: { label, category, top, detail, onPick } }
}

export function addressRows(answers: VisitRecord, { layout }: Setting): Rows {
  const { choice, picker, chips, area } = questionsOn(answers)
  const [usual, short, numbered] = [layout === 'usual', layout === 'short', layout === 'numbered']
  const yesOrElse = yesOr(short ? '否' : '其他')

  function onOtherAccess(found: number) {
    if (!found) {
      answers.AccessCommonList = []
      answers.OtherAccessInfo = ''
    } else if (!answers.AccessCommonList?.length) answers.AccessCommonList = [withFlags('AccessCommonList')]
  }

  return [
    numbered && picker('AddressCondation', '1.地址情况', codeOptions(addressCondition)),
    validity(answers, numbered ? '地址有效性' : '1.地址信息'),
    !numbered &&
      detailTexts.map(
        ([key, asks, details, category = answers.addressType]) =>
          details.includes(answers.AddressInfoChildCode ?? -1) &&
          category === answers.addressType &&
          area(key, asks, 50),
      ),

    choice('IsFindPerson', short ? '2.是否见客户或亲属' : '2.是否见人', yesOr('否'), {
      onPick(found) {
        if (found) return
        answers.FindWho = short ? '' : []
        answers.FindWhoRemark &&= ''
      },
    }),
    !short &&
      answers.IsFindPerson === 1 && [
        chips('FindWho', '见到何人', numbered ? metNumbered : met, (all) => {
          if (!all.includes(kin)) answers.FindWhoRemark = ''
        }),
        !!answers.FindWho?.includes(kin) && area('FindWhoRemark', '请填写亲属关系', 50),
      ],

    !numbered && [
      choice('IsOtherAccess', '3.是否新增有效联系方式', yesOrElse, { onPick: onOtherAccess }),
      usual && answers.IsOtherAccess === 1 && contactCards(answers, 'AccessCommonList'),
      usual && answers.IsOtherAccess === 0 && area('OtherAccessInfo', explain, 50),
      choice('IsUpdateAddr', '4.是否更新客户有效地址', yesOrElse),
      usual && area('AddressInfo', answers.IsUpdateAddr === 1 ? '请填写更新的地址' : explain, 50),
    ],

    heading(`${numbered ? 3 : 5}.现场拨打电话情况`, { warning: '电话需现场拨打核实！' }),
    !numbered && [
      choice('CustomerIsContact', '拨打客户', reachable),
      answers.CustomerIsContact === 1 && uploadCall,
    ],
    short && [
      choice('LinkmanIsContact', '拨打联系人', reachable),
      answers.LinkmanIsContact === 1 && uploadCall,
    ],
    numbered && [
      heading('客户本人', { required: false }),
      contactCards(answers, 'CustomerContactList'),
      heading('其他联系人', { required: false }),
      contactCards(answers, 'LinkmanContactList'),
    ],
    usual && [
      area('CustomerContactInfo', answers.CustomerIsContact === 1 ? callNotes : explain, 200),
      heading('拨打联系人'),
      contactCards(answers, 'LinkmanContactCommonList'),
      choice('LINIsWhere', '6.是否送达函件', letter),
      area('LLN', answers.LINIsWhere === '是' ? '请填写送到何人/客户关系' : explain, 20),
    ],
  ]
}
