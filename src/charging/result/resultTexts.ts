import { plainFailureToast } from '@/shell/http'
import type { ActionSteps } from '@/shell/screen/useAction'
import type { ResultAction, ResultKind } from '../order'

type Texts = Pick<ActionSteps<[], unknown>, 'done' | 'failed'>

const rejected: Texts = { done: '质检不通过成功', failed: plainFailureToast('质检不通过失败') }

export const resultTexts: Record<ResultKind, Record<ResultAction, Texts>> = {
  survey: {
    save: { done: '保存工单成功' },
    submit: { done: '勘测提交成功' },
    pass: { done: '质检通过' },
    fail: { done: '质检不通过' },
  },
  installation: {
    save: { done: '安装保存成功', failed: '安装保存失败,' },
    submit: { done: '安装提交成功', failed: '安装提交失败,' },
    pass: { done: '质检通过', failed: '质检失败！' },
    fail: rejected,
  },
  afterSale: {
    save: { done: '保存成功', failed: '保存失败,' },
    submit: { done: '提交成功', failed: '提交失败,' },
    pass: { done: '质检通过' },
    fail: rejected,
  },
}
