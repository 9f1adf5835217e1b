import { findMortgagees } from '@/api/vehicle/result'
import type { OpenRecord } from './record'

export const mortgageesFailed = '获取抵押权人列表失败,'

/** Presets the actual mortgagee with the order's, if the servers know one of exactly that name. */
export async function presetMortgagee({ recordBasicInfo, workOrderRecordInfo: work }: OpenRecord) {
  const { mortgagee } = recordBasicInfo
  if (work.actualMortgagor || !mortgagee) return
  const known = await findMortgagees(mortgagee)
  const match = known.length ? known.find(({ name }) => name === mortgagee) : { name: '', code: '' }
  if (match) {
    work.actualMortgagor = match.name
    work.actualMortgagorCode = match.code
  }
}
