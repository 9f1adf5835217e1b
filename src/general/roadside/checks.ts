import type { ResourceItem } from '@/api/resource'
import type { AttachmentItem } from '@/api/rules'
import { isPhone } from '@/order/patterns'

export function phoneFault(rescuerTel: string): string | undefined {
  if (!rescuerTel) return '请填写电话'
  return isPhone(rescuerTel) ? undefined : '请填写正确的电话格式'
}

/**
 * Each item needs one photo, whatever minimum the rule names. Without items there is nowhere to add any; if the rule
 * could not be read, one photo is enough.
 */
export function photoFault(photos: ResourceItem[], items?: AttachmentItem[]): string | undefined {
  if (items && !items.length) return undefined
  if (!photos.length) return '科目附件不能为空'
  const bare = items?.find(({ name }) => !photos.some(({ resourceName }) => resourceName === name))
  return bare && `${bare.name}至少上传一张`
}
