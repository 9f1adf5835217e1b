import type { Feature } from '../../feature'

export default {
  service: 'policy',
  controller(on) {
    on.get('Policy/GetRecordHandlePlace', { areaCode: 'text?', mortgageName: 'text?' }, ({ given }) => {
      if (!given.areaCode || !given.mortgageName) return { succeeded: false, data: null }
      const handlePlaces = [
        { name: '车管所', value: '1' },
        { name: '邮政网点', value: '2' },
      ]
      return { succeeded: true, data: { handlePlaces, belongId: 'PB-1', funderId: 'FD-1' } }
    })
    on.get(
      'CapitalRecord/GetCapitalRecordPersonInfo',
      { belongId: 'text', areaCode: 'text', handlePlaceCode: 'text', funderId: 'text' },
      ({ world, given }) => {
        if (given.handlePlaceCode !== '1') return { recordObject: 2, funderRecorders: [] }
        const filer = {
          ...{ recordHolderType: 1, recordHolder: '李伟', recordHolderPhone: '13800000010' },
          ...{ recordBusinessLicenseNo: '91440300MA5F8K2X7L', recordCompletionTime: world.day(-1, '00:00') },
          ...{ hasRecordTimeLimit: true, recordExpiredTime: world.day(364, '00:00') },
        }
        return { recordObject: 1, funderRecorders: [filer] }
      },
    )
  },
} satisfies Feature
