import { twoDigits } from '@/shell/display'

/** Long names keep their beginning. */
export const shortName = (name = '') => (name.length > 20 ? `${name.slice(0, 19)}...` : name)

export function sizeText(bytes?: number): string {
  if (!bytes) return ''
  const megabytes = bytes / 1024 / 1024
  return megabytes > 1 ? `${megabytes.toFixed(2)}MB` : `${(bytes / 1024).toFixed(2)}KB`
}

export const lengthText = (seconds?: number) =>
  seconds ? `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}` : ''
