/** True on Android, false on an iPhone or iPad, undefined elsewhere, where calls take the iOS form. */
export function getPlatformInfo(agent = navigator.userAgent): boolean | undefined {
  if (/Android|Linux/.test(agent)) return true
  if (/\(i[^;]+;( U;)? CPU.+Mac OS X/.test(agent)) return false
  return undefined
}
