import type { Menu } from '../../src/shell/bridge/services'

const granted = (...ids: (number | string)[]) => ids.map((Id) => ({ Id, Authorised: true }))

const sections = [
  'logInfo',
  'stepInfo',
  'basicInfo',
  'carInfo',
  'constructInfo',
  'attachmentInfo',
  'appointmentInfo',
  'installLocation',
  'handlerInfo',
]

/** What the user's menus allow him, by the list that the screens ask for: everything. */
export const menus = {
  install: [{ NgUrl: '9', Name: '工单详情', Widgets: granted(1, 2, 3, 4, 5, ...sections) }],
  general: [
    {
      NgUrl: '9',
      Name: '工单详情',
      Widgets: granted('logProgressBar', 'logDetail', 'routeMap', 'feedbackRecord'),
    },
  ],
  vehicle: [
    { NgUrl: '3', Name: '全部', Widgets: granted('AssignBtn-myOrder') },
    { NgUrl: '6', Name: '我负责区域内的工单', Widgets: granted('AssignBtn-areaOrder') },
    { NgUrl: '7', Name: '工单详情', Widgets: granted(1, 2, 3) },
    { NgUrl: '16', Name: '异常反馈', Widgets: granted(1) },
  ],
  finance: [{ NgUrl: '9', Name: '工单详情', Widgets: granted(1, 2) }],
} satisfies Record<string, Menu[]>
