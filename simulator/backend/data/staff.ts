import { people } from '../../shared/people'

export interface Member {
  id: string
  name: string
  loginName: string
  userWorkStatusName: string | null
  userTel: string
  /** Has left the company. */
  left?: true
}

const member = (id: string, name: string, loginName: string, userWorkStatusName: string | null): Member => ({
  id,
  name,
  loginName,
  userWorkStatusName,
  userTel: `1390000${id.slice(1).padStart(4, '0')}`,
})

/** The staff of provider 1003: everybody who can log in, and some colleagues. */
export const staff: Member[] = [
  ...Object.values(people)
    .filter(({ serviceProviderCode }) => serviceProviderCode === '1003')
    .map(({ userId, displayName, userName, phone }, place) => ({
      ...member(userId, displayName, userName, place % 3 === 2 ? '忙碌' : '空闲'),
      userTel: phone,
    })),
  member('U21', '赵六', '外协赵六', '忙碌'),
  member('U22', '欧阳静怡', 'ouyangjy22', '空闲'),
  member('U23', '李志强', 'lizhiqi023', '休假'),
  member('U24', '阿依古丽·买买提', 'ayiguli024', null),
  { ...member('U25', '钱伟', 'qianwei025', '离职'), left: true },
]

/** The team of finance visits. */
export const visitors: Member[] = [
  member(people.hana!.userId, people.hana!.displayName, people.hana!.userName, '空闲'),
  member('U31', '赵鹏', 'zhaopeng5521', '忙碌'),
  member('U32', '孙倩', 'sunqian0907', '空闲'),
]
