import type { Call } from '../../api'
import { silentDevice } from '../../data/stock'
import type { Feature } from '../../feature'
import { orderOf } from '../../workflow'
import { inWorld } from '../../world'

/** The clients who want the test. */
const clients = ['C1']

interface Outcome {
  status: number
  remark: string | null
}

interface Test {
  told: Outcome
  /** What the device is about to answer. */
  coming?: Outcome
}

const outcomes: Outcome[] = [
  { status: 1, remark: '断油电成功' },
  { status: 3, remark: '恢复油电成功' },
]
const untested: Outcome = { status: 0, remark: null }

const tested = { workOrderId: 'text', deviceNumber: 'text', simNumber: 'text' } as const
const tests = inWorld(() => new Map<string, Test>())

function testOf({ world, given }: Call & { given: Record<keyof typeof tested, string> }): Test {
  const key = [orderOf(world, given.workOrderId).id, given.deviceNumber, given.simNumber].join()
  if (!tests(world).has(key)) tests(world).set(key, { told: untested })
  return tests(world).get(key)!
}

export default {
  controller(on) {
    on.post(
      'Configuration/GetCustConfigureByCust',
      { customerId: 'text', custStoreId: 'text', confirmType: 'number' },
      ({ given }) =>
        given.confirmType === 2 && clients.includes(given.customerId) ? { confirmType: 2 } : null,
    )
    on.post('Order/OilCutTest', { ...tested, type: 'number' }, (call) => {
      if (call.given.deviceNumber !== silentDevice) testOf(call).coming = outcomes[call.given.type]
    })
    // A device takes its time: the first question after a command still gets the answer from before.
    on.post('Order/GetOilCutTestStatus', tested, (call) => {
      const test = testOf(call)
      const answer = { ...test.told, skipTest: false }
      Object.assign(test, { told: test.coming ?? test.told, coming: undefined })
      return answer
    })
    on.post('Order/ResetOilCutTestStatus', tested, (call) => {
      Object.assign(testOf(call), { told: untested, coming: undefined })
    })
  },
} satisfies Feature
