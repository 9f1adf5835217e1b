import { expect, test } from 'vitest'
import type { SurveyInfo } from '@/api/charging/orders'
import { firstFailure } from '@/shell/screen/checks'
import { surveyChecks } from './survey'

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
  [{ surveyMethod: 3, isInstalledSelf: null }, 2, '是否继续安装不能为空'],
  [{ surveyResult: false }, 2, '不安装原因不能为空'],
])('%j after method %s: %s', async (change, stored, text) => {
  expect(await firstFailure(surveyChecks({ ...whole, ...change }, stored))).toBe(text)
})
