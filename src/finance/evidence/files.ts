import { Kind, type FinanceResource } from '@/api/finance/orders'
import type { Check } from '@/shell/screen/checks'

/** What proves that a talk has taken place. */
export interface Evidence {
  recordings: FinanceResource[]
  photos: FinanceResource[]
}

export const evidenceOf = (files?: FinanceResource[] | null): Evidence => ({
  recordings: files?.filter(({ resourceType }) => resourceType !== Kind.picture) ?? [],
  photos: files?.filter(({ resourceType }) => resourceType === Kind.picture) ?? [],
})

export const evidenceFiles = ({ photos, recordings }: Evidence) => [...photos, ...recordings]

export const hasEvidence = (files: Evidence): Check => ({
  fails: () => !evidenceFiles(files).length,
  text: '请至少上传1条录音/1张照片',
})
