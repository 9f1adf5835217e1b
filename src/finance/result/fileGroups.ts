// Splits an order's files into the lists that the screens show, and joins them for a save.
// The servers delete the files that a save leaves out.
import { Kind, Source, type FinanceResource } from '@/api/finance/orders'
import { bareVideo, isFinanceVideo } from '../media/videos'

type Takes = (file: FinanceResource) => boolean

const from =
  (...sources: number[]): Takes =>
  ({ sourceType }) =>
    sources.includes(sourceType ?? -1)
const ofVisit = from(Source.visit)
const isPhoto: Takes = (file) => ofVisit(file) && !file.resourceType
const isPicture: Takes = (file) => ofVisit(file) && file.resourceType === Kind.picture

/** A photo belongs to the card whose word its remark contains. */
const words = { position: '定位截图', looks: '形象照', call: '通话截图', building: '标志性建筑' }
const showing =
  (word: string): Takes =>
  (file) =>
    isPhoto(file) && !!file.remark?.includes(word)

const groups = {
  recordings: (file) => ofVisit(file) && file.resourceType === Kind.recording,
  position: showing(words.position),
  looks: showing(words.looks),
  call: showing(words.call),
  building: showing(words.building),
  other: (file) => isPhoto(file) && !Object.values(words).some((word) => file.remark?.includes(word)),
  media: (file) => isPicture(file) || file.sourceType === Source.visitVideo,
  fees: from(Source.fee, Source.otherFee, Source.appliedFee),
  appointment: from(Source.appointment),
  reference: from(Source.reference),
} satisfies Record<string, Takes>

type GroupName = keyof typeof groups

/** `rest`: files that the screen shows nowhere and still has to send back. */
export type FileGroups = Record<GroupName | 'rest', FinanceResource[]>

export interface FileHabits {
  offline: boolean
  /** In the order in which they are sent. */
  groups: GroupName[]
}

const isStamped: Takes = ({ createTimeStamp }) => !!createTimeStamp
const firstThose = (files: FinanceResource[], first: Takes) => [
  ...files.filter(first),
  ...files.filter((file) => !first(file)),
]

/** Offline, only files made on the phone are shown, each once. Online, a photo is in each card named in its remark. */
export function splitFiles(files: FinanceResource[], { offline, groups: names }: FileHabits): FileGroups {
  const lists = Object.fromEntries(
    [...Object.keys(groups), 'rest'].map((name) => [name, [] as FinanceResource[]]),
  ) as FileGroups
  for (const file of files) {
    const fitting = names.filter((name) => groups[name](file))
    const takers = offline ? fitting.slice(0, isStamped(file) ? 1 : 0) : fitting
    for (const name of takers) lists[name].push(file)
    if (!takers.length && (offline || ofVisit(file))) lists.rest.push(file)
  }
  lists.other = firstThose(lists.other, ({ remark }) => !remark)
  lists.rest = firstThose(lists.rest, isStamped)
  return lists
}

/** All lists as one. The servers get no file twice. */
export function joinFiles(lists: FileGroups, { offline, groups: names }: FileHabits): FinanceResource[] {
  const all = [...new Set([...names.flatMap((name) => lists[name]), ...lists.rest])]
  const isFirst = ({ resourceId }: FinanceResource, place: number) =>
    !resourceId || all.findIndex((file) => file.resourceId === resourceId) === place
  return offline ? all : all.filter(isFirst)
}

export const forSending = (file: FinanceResource) =>
  isFinanceVideo(file) ? { ...file, url: bareVideo(file) } : file
