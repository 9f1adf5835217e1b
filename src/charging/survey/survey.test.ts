import { expect, test } from 'vitest'
import type { SurveyInfo } from '@/api/charging/orders'
import { firstFailure } from '@/shell/screen/checks'
import { surveyChecks, surveyRequest } from './survey'

const whole = {
  surveyMethod: 2,
  surveyName: '孙琪',
  surveyTime: 'T',
  surveyResult: true,
  isInstalledSelf: false,
}

test.each<[SurveyInfo, stored: number | undefined, string | undefined]>([
  [{}, 2, undefined],
  [{ surveyMethod: null, surveyName: null }, undefined, '勘测方式不能为空'],
  [{ surveyMethod: 1 }, 2, '单独上门原因不能为空'],
  [{ surveyMethod: 1 }, undefined, '单独上门原因不能为空'],
  [{ surveyMethod: 1 }, 1, undefined],
  [{ surveyTime: null }, 2, '勘测完成时间不能为空'],
  [{ surveyResult: null }, 2, '是否继续安装不能为空'],
  [{ surveyMethod: 3, surveyResult: null }, 2, undefined],
  [{ isInstalledSelf: null }, 2, '是否继续安装不能为空'],
  [{ surveyMethod: 3, isInstalledSelf: null }, 2, undefined],
  [{ surveyMethod: 3, surveyResult: false }, 2, undefined],
  [{ surveyResult: false }, 2, '不安装原因不能为空'],
])('%j after method %s: %s', async (change, stored, text) => {
  const fault = await firstFailure(surveyChecks({ ...whole, ...change }, stored))
  expect(typeof fault === 'object' ? fault.text : fault).toBe(text)
})

const hidden = { surveyResult: null, resultReason: null, isInstalledSelf: null, expectInstalledTime: null }

test.each<[number, SurveyInfo]>([
  [1, { surveyResult: false, resultReason: '没电', individualReason: '地库无信号' }],
  [2, { surveyResult: false, resultReason: '没电', individualReason: null }],
  [3, { ...hidden, individualReason: null }],
])(
  'what method %i asks for is handed in, and kept in the form; a save and an inspector change nothing',
  (surveyMethod, sent) => {
    const survey = {
      surveyMethod,
      surveyResult: false,
      resultReason: '没电',
      isInstalledSelf: true,
      expectInstalledTime: 'T',
      individualReason: '地库无信号',
    }
    const order = Object.freeze({ chpWorkOrderInfo: Object.freeze(survey), qualityRemark: '照片不清晰' })
    expect(surveyRequest(order, 'submit')).toMatchObject(sent)
    for (const action of ['save', 'pass'] as const) expect(surveyRequest(order, action)).toMatchObject(survey)
    expect(surveyRequest(order, 'submit').qualityRemark).toBeUndefined()
    expect(surveyRequest(order, 'fail').qualityRemark).toBe('照片不清晰')
  },
)
