// The attachments of an order: in which card each stands, and what a tap on it does.
import type { DictionaryEntry } from '@/api/dictionary'
import { Kind, Source, type FinanceResource } from '@/api/finance/orders'
import { fullPicture, isStored, thumbnail, withoutQuery } from '@/api/resource'
import { bridge } from '@/shell/bridge'
import { bareVideo, isFinanceVideo, videoStill } from '../../media/videos'
import type { OrderView } from '../orderView'

export interface FileGroup {
  kind: FinanceResource['resourceType']
  files: FinanceResource[]
}

export interface AttachmentCard {
  title: string
  groups: FileGroup[]
  /** Whether videos are listed with their still. With `plays`, a tap on the still plays the video at once. */
  stills?: 'shown' | 'plays'
  /** Whether a file may be shared and downloaded. */
  handsOut?: (file: FinanceResource) => boolean
}

/** New videos are stored as pictures. */
const kindOf = (file: FinanceResource) => (isFinanceVideo(file) ? Kind.video : file.resourceType)

/** A group for each kind, in the order in which the kinds first occur. */
const byKind = (files: FinanceResource[]): FileGroup[] =>
  [...new Set(files.map(kindOf))].map((kind) => ({
    kind,
    files: files.filter((file) => kindOf(file) === kind),
  }))

export function attachmentCards(
  { order, offline, beforeLoan }: OrderView,
  keywords: DictionaryEntry[],
): AttachmentCard[] {
  const all = order.resourceModule ?? []
  const stored = (...sources: number[]) =>
    all.filter(({ resourceId, sourceType }) => resourceId && sources.some((source) => source === sourceType))
  const references = { title: '参考附件', groups: byKind(stored(Source.reference)) }

  if (offline) {
    // Of the visit's files only those on the phone can be opened without a network.
    const onPhone = all.filter((file) => file.sourceType === Source.visit && file.createTimeStamp)
    return [references, { title: '备案附件', groups: byKind(onPhone) }]
  }

  const handsOut = () => true
  const fees = stored(Source.fee, Source.otherFee, Source.appliedFee)
  return [
    {
      ...references,
      stills: 'shown',
      handsOut: ({ filename }) => beforeLoan || keywords.some(({ name }) => name && filename?.includes(name)),
    },
    ...(beforeLoan ? [{ title: '预约附件', groups: byKind(stored(Source.appointment)), handsOut }] : []),
    { title: '备案附件', groups: byKind(stored(Source.visit, Source.visitVideo)), stills: 'plays', handsOut },
    { title: '费用附件', groups: fees.length ? [{ kind: Kind.picture, files: fees }] : [], handsOut },
  ]
}

export const nameOf = ({ filename, fileName }: FinanceResource) => filename || fileName || ''

/** The address of the file itself: what the phone is handed is never a thumbnail or a still. */
export const addressOf = (file: FinanceResource) =>
  isFinanceVideo(file) ? bareVideo(file) : fullPicture(file.url)

export const thumbnailOf = (file: FinanceResource) =>
  isFinanceVideo(file) && isStored(file.url) ? videoStill(file) : thumbnail(file.url)

/** The picture that stands for a file in its list, if any does. */
export function pictureOf(
  file: FinanceResource,
  { kind }: FileGroup,
  card: AttachmentCard,
  offline: boolean,
) {
  if (kind === Kind.picture || (kind === Kind.video && card.stills))
    return offline ? file.url : thumbnailOf(file)
}

/** Address and name under which the phone can save the file. */
export function downloadOf(file: FinanceResource): [url: string, name: string] {
  const url = addressOf(file)
  const name = nameOf(file).replace('+', '').replace(/:/g, '').replace(' ', '')
  const lacksExtension = name && url && !name.includes('.')
  return [
    url && !url.includes('http') ? `http:${url}` : url,
    lacksExtension ? `${name}.${withoutQuery(url).split('.').pop()}` : name,
  ]
}

/** Whether the web view can play a file itself. The address is stored data, so it must not be a `javascript:` one. */
function playsInPage(url: string): boolean {
  const link = Object.assign(document.createElement('a'), { href: url })
  return /\.(mp3|m4a|ogg|aac|wav|webm|flac|3gp)$/i.test(url) && link.protocol !== 'javascript:'
}

const previewed: number[] = [Kind.archive, Kind.pdf, Kind.sheet, Kind.document, Kind.video]

export function openFile(file: FinanceResource, { kind, files }: FileGroup, view: OrderView): void {
  const url = addressOf(file)
  if (kind === Kind.picture) view.showPictures(files, files.indexOf(file))
  else if (kind === Kind.recording) {
    if (view.offline && !view.overRecorder && playsInPage(url)) location.href = url
    else bridge.playRecord(url, nameOf(file))
  } else if (kind && previewed.includes(kind)) bridge.previewFinanceFile(url, nameOf(file), kind)
}
