import type { Filer } from '../../../../src/api/vehicle/filing'
import type { FunderRecord } from '../../../../src/api/vehicle/result'
import type { Feature } from '../../feature'
import { inWorld, type World } from '../../world'

const agent = (world: World): Filer => ({
  id: 1,
  recordHolderType: 1,
  recordHolderId: 'U10',
  recordHolder: '李伟',
  recordHolderPhone: '13800000010',
  recordBusinessLicenseNo: '91440300MA5F8K2X7L',
  recordCompletionTime: world.day(-1, '00:00'),
  hasRecordTimeLimit: true,
  recordExpiredTime: world.day(364, '00:00'),
  isDefault: true,
})

/** The persons on file for the funder, by district and office. */
const filed = inWorld(() => new Map<string, Filer[]>())

/** Keeps the persons on file from a result for later orders at the same office, if they have a business licence. */
export function keepFilers(world: World, { areaCode, handlePlaceCode, funderRecorders }: FunderRecord) {
  const filers = (funderRecorders ?? [])
    .filter(({ recordBusinessLicenseNo }) => recordBusinessLicenseNo)
    .map((filer, place) => ({
      ...filer,
      id: place + 1,
      hasRecordTimeLimit: filer.hasRecordTimeLimit === 1,
      isDefault: filer.isDefault === 1,
    }))
  if (filers.length) filed(world).set(`${areaCode}/${handlePlaceCode}`, filers)
}

export default {
  service: 'policy',
  controller(on) {
    on.get('Policy/GetRecordHandlePlace', { areaCode: 'text?', mortgageName: 'text?' }, ({ given }) => {
      if (!given.areaCode || !given.mortgageName)
        return { succeeded: false, message: '未找到备案政策', data: null }
      const handlePlaces = [
        { name: '车管所', value: '1' },
        { name: '邮政网点', value: '2' },
      ]
      return { succeeded: true, data: { handlePlaces, belongId: 'PB-1', funderId: 'FD-1' } }
    })
    on.get(
      'CapitalRecord/GetCapitalRecordPersonInfo',
      { belongId: 'text', areaCode: 'text', handlePlaceCode: 'text', funderId: 'text' },
      ({ world, given: { areaCode, handlePlaceCode } }) => {
        const byPersons = handlePlaceCode === '1'
        return {
          recordEnabled: true,
          recordObject: byPersons ? 1 : 2,
          regionId: 'RG-1',
          funderRecordId: 'FR-1',
          funderRecorders:
            filed(world).get(`${areaCode}/${handlePlaceCode}`) ?? (byPersons ? [agent(world)] : []),
        }
      },
    )
  },
} satisfies Feature
