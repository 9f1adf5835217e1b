import { expect, it, vi } from 'vitest'
import { confirmDialog } from '../notice'
import { firstFailure } from './checks'
import { lookupCheck } from './lookupCheck'
import { stopped } from './useAction'

vi.mock('../notice')

it.each([
  { failures: 0, retries: 0, questions: 0, outcome: undefined },
  { failures: 1, retries: 1, questions: 0, outcome: undefined },
  { failures: 2, agrees: true, retries: 1, questions: 1, outcome: undefined },
  { failures: 2, agrees: false, retries: 1, questions: 1, outcome: stopped },
  { failures: 2, question: '', retries: 1, questions: 0, outcome: undefined },
  { failures: 2, blocks: '获取失败', retries: 1, questions: 0, outcome: '获取失败' },
])('after $failures failures: $outcome', async ({ failures, agrees, question, blocks, ...expected }) => {
  vi.mocked(confirmDialog).mockReset().mockResolvedValue(!!agrees)
  let retries = 0
  const check = lookupCheck({
    hasFailed: async () => retries < failures,
    retry: async () => retries++,
    question: question ?? '仍要提交吗？',
    blocks,
  })
  const outcome = await firstFailure([check]).catch((thrown: unknown) => thrown)
  expect({ outcome, retries, questions: vi.mocked(confirmDialog).mock.calls.length }).toEqual(expected)
})
