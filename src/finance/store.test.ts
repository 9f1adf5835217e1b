import { expect, it } from 'vitest'
import { appStore } from './store'

it('clears of the recorder only what was recorded', () => {
  appStore.updateRecordTimer({ timer: 12, recordStatus: true, record: { remark: '到访', url: 'a.mp3' } })
  appStore.clearRecordTimer()
  expect(appStore.recordController).toEqual({
    timer: 12,
    timerObj: null,
    recordStatus: true,
    record: { remark: '' },
  })
})
