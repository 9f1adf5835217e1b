import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import type { OrderRecord } from '@/api/install/orderRecord'

/** The letters I, O and Q are too much like digits; stars stand for what is kept secret. */
export const isTypable = (vin: string) => /^[\d*A-HJ-NPR-Z]{0,50}$/i.test(vin)
export const untypable = '车架号不可输入空格/O/Q/I，请修改'

/** The tag of an order that keeps its VIN secret: it holds only the MD5 value. */
const secretVin = 'RiziZuEncdeVin'

/** Whether the VIN is that of the order's car. The work of the client's own team is not checked. */
export function isRightCar(
  vin: string,
  { workCarInfo, workServiceInfo, workOrderTagInfo }: OrderRecord,
): boolean {
  if (workCarInfo?.verifyVinNumber || workServiceInfo?.privoder !== 0) return true
  const secret = workOrderTagInfo?.find(({ typeCode }) => typeCode === secretVin)
  if (secret) return secret.jsonValue === bytesToHex(md5(utf8ToBytes(vin)))
  // The field turns what is typed into capitals, but a client may have sent the order's VIN in small letters.
  return workCarInfo?.vinNumber?.toUpperCase() === vin.toUpperCase()
}
