import type { Feature } from '../../feature'
import { settings } from '../../settings'
import { file, financeOrder, type Demo } from './order'

const numberedRecord = {
  AddressCondation: 0,
  AddressInfoTopCode: 0,
  AddressInfoChildCode: 1,
  IsFindPerson: 1,
  FindWho: '见亲属',
  CustomerContactList: [{ ContactMethod: '13800138000', ContactResult: 0, Contactinfo: '响铃无人接' }],
  LinkmanContactList: [{ RelationType: 1, ContactMethod: '13711112222', ContactResult: 1 }],
  CustomerAccidentList: [0, 6],
  OverdueReason: '失业',
  IsSiteTreatment: 1,
  RepayName: '李四',
  CarUseInfo: '代购',
  ActualUserName: '王五',
}

const demos: Demo[] = [
  { id: 'FD-1', subject: 'negotiation', basic: { paymentEnable: 0 } },
  { id: 'FD-2', basic: { remark: '<b>急</b> 13800138000，0755-12345678-12' } },
  {
    id: 'FD-3',
    basic: { customerId: settings.SQTYCUSTOMERID },
    record: { recordJson: JSON.stringify(numberedRecord), onSiteInquiryJson: '{"' },
  },
  {
    id: 'FD-4',
    status: 11,
    subject: 'beforeLoan',
    record: { recordJson: JSON.stringify({ AccessDetail: '本人<br/>在家', RiskLevel: 2 }) },
    files: [file(4, '门牌.jpg'), file(19, '走访.mp4', { resourceType: 0 }), file(18, '预约.amr')],
  },
]

export default { fixtures: (world) => demos.map((demo) => financeOrder(world, demo)) } satisfies Feature
