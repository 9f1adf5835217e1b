import type { SignIn } from '@/api/general/travel'
import { getPlatformInfo, type LocationRecord } from '@/shell/bridge'
import { askLocation } from '@/shell/bridge/locate'
import { toast } from '@/shell/notice'
import type { Check } from '@/shell/screen/checks'

/** Asks the phone for its place and writes it into the record; an answer that lacks something changes nothing. */
export async function takePosition(signInModel: SignIn): Promise<LocationRecord | undefined> {
  const place = await askLocation()
  if (getPlatformInfo() && !place?.permisson) toast('未获取定位授权')
  if (!place?.lat || !place.lng || !place.address) return undefined
  signInModel.signLng = place.lng
  signInModel.signLat = place.lat
  signInModel.signAddr = place.address
  return place
}

export const positionCheck = (signInModel: SignIn): Check => ({
  fails: () => !signInModel.signAddr,
  text: '未获取到当前位置信息',
})

export const noServiceAddress = '未获取到当前工单服务地址'
