import { expect, test } from 'vitest'
import { withModules, type FinanceResource } from '@/api/finance/orders'
import { readInquiries } from '../record/inquiries'
import { withChanges, type Contents } from './changes'
import { joinFiles, splitFiles } from './fileGroups'
import { withCopy } from './offlineCopy'
import { variants } from './variants'

const file = (filename: string, sourceType: number, resourceType: number | null, remark?: string) => ({
  filename,
  resourceId: filename,
  sourceType,
  resourceType,
  remark,
})
const names = (files: FinanceResource[]) => files.map(({ filename }) => filename).join(' ')

const stored = [
  file('reference', 2, 3),
  file('receipt', 26, 0),
  file('film', 4, 6),
  file('other', 4, 0, '其他'),
  file('kindless', 4, null),
  file('both', 4, 0, '定位截图和通话截图'),
  file('video', 19, 0),
  file('appointment', 18, 0),
  file('sound', 4, 1),
  file('sound', 4, 1),
]

test.each([
  ['orderSubmit', 'sound both kindless other receipt film'],
  ['templateOrder', 'sound both kindless other receipt film'],
  ['beforeLoadSubmit', 'sound other both video receipt appointment film kindless'],
  ['offlineSubmit', names(stored)],
] as const)('%s sends back every file of the visit, in its order', (screen, sent) => {
  expect(names(joinFiles(splitFiles(stored, variants[screen]), variants[screen]))).toBe(sent)
})

test('the phone’s own files stand in one list each, in front of those of the servers', () => {
  const made = [file('stray', 7, 0), file('both', 4, 0, '定位截图和通话截图')]
  const all = [file('known', 4, 0), ...made.map((one) => ({ ...one, createTimeStamp: one.filename }))]
  const lists = splitFiles(all, variants.offlineSubmit)
  expect([names(lists.call), names(joinFiles(lists, variants.offlineSubmit))]).toEqual([
    '',
    'both stray known',
  ])
})

test('unsaved changes are laid over a newer reading, entry by entry', () => {
  const contents = (answers: object, neighbour: object, files: FinanceResource[]): Contents => ({
    answers,
    inquiries: readInquiries([{ inquiryPerson: '邻居', ...neighbour }], 0),
    files,
  })
  const [a, b, c, mine, theirs] = [
    file('a', 4, 0),
    file('b', 4, 0),
    file('c', 4, 0),
    file('mine', 4, 0),
    file('theirs', 3, 0),
  ]
  const merged = withChanges(
    contents({ LLN: '旧', IsFindCar: 1 }, { Ifinquiry: '1' }, [a, b, theirs]),
    contents({ LLN: '旧', IsFindCar: 0 }, {}, [a, b, c]),
    contents({ LLN: '', IsFindCar: 0 }, { Remark: '见过' }, [{ ...b, remark: '门牌' }, c, mine]),
  )
  expect(merged.answers).toEqual({ LLN: '', IsFindCar: 1 })
  expect(merged.inquiries.邻居).toMatchObject({ Ifinquiry: '1', Remark: '见过' })
  expect(merged.files).toEqual([{ ...b, remark: '门牌' }, theirs, mine])
})

test('a phone’s copy in which nothing was recorded leaves what was recorded online', () => {
  const recordModule = { recordJson: '{"Remark":"在线"}', onSiteInquiryJson: '[]', addressType: 1 }
  const copy = withModules({ recordModule: { addressType: 0, subjectCode: 'S' } })
  expect(withCopy(withModules({ recordModule }), copy).recordModule).toEqual({
    ...recordModule,
    subjectCode: 'S',
  })
})
