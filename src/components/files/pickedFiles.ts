import { fromRecord, fromUrl, type NewFile } from '@/api/resource'
import type { UploadedFile } from '@/shell/bridge/pageFunction'
import { parseJson } from '@/shell/util/parseJson'

type Picked = string | UploadedFile

function listOf(answer: unknown): Picked[] {
  if (Array.isArray(answer)) return answer as Picked[]
  if (typeof answer !== 'string') return []
  return /^\s*\[/.test(answer) ? parseJson<Picked[]>(answer, []) : answer.split(',')
}

/**
 * Reads the files that the phone hands over: a list of records or addresses, as an array or as JSON, or addresses
 * joined by commas. `rename` is for addresses only: the file names in them are the phone's own.
 */
export const pickedFiles = (answer: unknown, rename = (name: string) => name): NewFile[] =>
  listOf(answer)
    .filter((picked) => (typeof picked === 'string' ? picked.trim() : picked?.fileUrl))
    .map((picked) => {
      if (typeof picked !== 'string') return fromRecord(picked)
      const file = fromUrl(picked.trim())
      return { ...file, FileName: rename(file.FileName) }
    })
