/** A user of the demo company: who the phone says is logged in, and who the backends find behind a token. */
export interface Person {
  userName: string
  displayName: string
  userId: string
  phone: string
  serviceProviderCode: string
  /** His job, shown where the user of the phone is picked. */
  work: string
  /** Configuration keys of his roles. */
  roles: string[]
}

export const people: Record<string, Person> = {
  anna: {
    userName: 'zhangsn007',
    displayName: '张三',
    userId: 'U1',
    phone: '13800000001',
    serviceProviderCode: '1003',
    work: '现场技师',
    roles: [],
  },
  ben: {
    userName: 'wangwuab12',
    displayName: '王五',
    userId: 'U2',
    phone: '13800000002',
    serviceProviderCode: '1003',
    work: '班组长，分派工单',
    roles: ['ROLES_FWZG'],
  },
  carl: {
    userName: 'zhaoliu2031',
    displayName: '赵六',
    userId: 'U3',
    phone: '13800000003',
    serviceProviderCode: '1005',
    work: '道路救援',
    roles: [],
  },
  dora: {
    userName: 'sunqi5510',
    displayName: '孙琪',
    userId: 'U4',
    phone: '13800000004',
    serviceProviderCode: '1067',
    work: '充电桩安装',
    roles: [],
  },
  emil: {
    userName: 'zhaomn7788',
    displayName: '赵敏',
    userId: 'U5',
    phone: '13800000005',
    serviceProviderCode: '1003',
    work: '现场技师',
    roles: ['ROLES_YG'],
  },
  fay: {
    userName: 'chenjing0612',
    displayName: '陈静',
    userId: 'U6',
    phone: '13800000006',
    serviceProviderCode: '1003',
    work: '运营经理',
    roles: ['ROLES_YWZH', 'ROLES_CDGLY'],
  },
  gus: {
    userName: 'zhoujianguo09',
    displayName: '周建国',
    userId: 'U7',
    phone: '13800000007',
    serviceProviderCode: '1003',
    work: '客服，录入工单',
    roles: ['ROLES_KF'],
  },
  hana: {
    userName: 'wanglei8888',
    displayName: '王磊',
    userId: 'U8',
    phone: '13800000008',
    serviceProviderCode: '1002',
    work: '金融外访',
    roles: ['ROLES_FUWGWJR'],
  },
  ivan: {
    userName: 'linfang3306',
    displayName: '林芳',
    userId: 'U9',
    phone: '13800000009',
    serviceProviderCode: '1002',
    work: '金融主管，分派工单',
    roles: ['ROLES_FWZGJR'],
  },
  jon: {
    userName: 'liwei01',
    displayName: '李伟',
    userId: 'U10',
    phone: '13800000010',
    serviceProviderCode: '1003',
    work: '车务专员',
    roles: [],
  },
  kim: {
    userName: 'hejun4172',
    displayName: '何军',
    userId: 'U11',
    phone: '13800000011',
    serviceProviderCode: '1067',
    work: '充电桩质检',
    roles: [],
  },
}

/** A token names a world and a person in it: `W1.anna`. Without a dot it is a world of one person. */
export function readToken(token: string): { world: string; person: string } {
  const [world = '', person = ''] = token.split('.')
  return { world, person: person in people ? person : 'anna' }
}
