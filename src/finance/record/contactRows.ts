// The four lists of people who were called, or can be.
import type { Contact } from '@/api/finance/visitRecord'
import { codeOptions } from '@/shell/display'
import { accessType, contactResult, reachable, relationshipType } from '../codes'
import { hint, questionsOn, type Row, type Rows } from './rows'

export type ListName =
  'AccessCommonList' | 'LinkmanContactCommonList' | 'CustomerContactList' | 'LinkmanContactList'

export interface ContactCard {
  rows: Rows
  remove?(): void
}

interface ContactList {
  rows(entry: Contact, all: Contact[]): Rows
  /** Whether an entry can be deleted. By default all can but the last one left. */
  removable?(entry: Contact): boolean
  most?: number
}

export const callNotes = '请简要记录通话的关键内容'
export const uploadCall = hint('请及时上传通话录音')

const relative = 1
const tel = { kind: 'tel' } as const

/** How many contacts there may be of each relation, by its code. */
const mostOfRelation = [0, 1, 1, 2, 1]

const freeRelations = (all: Contact[]) =>
  codeOptions(relationshipType).map((option) => ({
    ...option,
    disabled: all.filter((one) => one.RelationType === option.value).length >= mostOfRelation[option.value]!,
  }))

const forgetKinship = (entry: Contact) => ({
  onPick(relation: number) {
    if (relation !== relative && entry.ContactRemark) entry.ContactRemark = null
  },
})

const callResult = (entry: Contact): Rows => [
  questionsOn(entry).picker('ContactResult', '联系结果', codeOptions(contactResult)),
  entry.ContactResult === 1 && uploadCall,
]

const lists: Record<ListName, ContactList> = {
  AccessCommonList: {
    rows(entry) {
      const { picker, line } = questionsOn(entry)
      return [
        picker('AccessType', '关系类型', codeOptions(accessType)),
        line('ContactMethod', '联系方式', '请填写联系人电话', 20, tel),
      ]
    },
  },
  LinkmanContactCommonList: {
    rows(entry) {
      const { picker, line, choice, area } = questionsOn(entry)
      return [
        picker('RelationType', '关系类型', codeOptions(accessType.slice(1)), forgetKinship(entry)),
        entry.RelationType === relative && line('ContactRemark', '备注', '请填写亲属关系', 50),
        line('ContactMethod', '联系方式', '请填写联系人电话', 20, tel),
        choice('ContactResult', '联系结果', reachable),
        entry.ContactResult === 1 && uploadCall,
        area('Contactinfo', callNotes, 200, { label: '联系情况', required: false }),
      ]
    },
  },
  CustomerContactList: {
    most: 2,
    removable: ({ isDefault }) => !isDefault,
    rows(entry, all) {
      const { line, area } = questionsOn(entry)
      const label = `联系方式(${all.indexOf(entry) + 1})`
      return [
        entry.isDefault
          ? line('ContactMethod', label, '', undefined, { readonly: true })
          : line('ContactMethod', label, '请填写联系电话', 20, tel),
        callResult(entry),
        area('Contactinfo', callNotes, 200, { label: '联系情况' }),
      ]
    },
  },
  LinkmanContactList: {
    rows(entry, all) {
      const { picker, line, area } = questionsOn(entry)
      return [
        picker('RelationType', '关系类型', freeRelations(all), forgetKinship(entry)),
        line('ContactMethod', '联系方式', '请填写11位数联系电话', undefined, tel),
        callResult(entry),
        area('Contactinfo', callNotes, 200),
      ]
    },
  },
}

/** A contact as the servers store it: with flags that are always false. */
export const withFlags = (list: ListName | 'AccessList', entry: Contact = {}): Contact => ({
  ...entry,
  showAccessType: false,
  ...(list === 'LinkmanContactList' && { showContactResultOptions: false }),
})

export function contactCards(answers: { [Name in ListName]?: Contact[] | null }, name: ListName): Row {
  const all = answers[name] ?? []
  const { rows, removable = () => all.length > 1, most = Infinity } = lists[name]
  const cards = all.map((entry): ContactCard => {
    const remove = () => void (answers[name] = all.filter((one) => one !== entry))
    return { rows: rows(entry, all), remove: removable(entry) ? remove : undefined }
  })
  const add = () => void (answers[name] = [...all, withFlags(name)])
  return { control: 'cards', props: { cards, add: all.length < most ? add : undefined } }
}
