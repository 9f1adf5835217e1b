import { checkCanAccept2, type OrderRow } from '@/api/orderRow'
import { currentUser } from '@/api/people'
import { plainNameWithLogin } from '@/components/pickers/people'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { useDistribution } from '../dispatch/useDistribution'
import { asOperator } from '../serving'

/** The user takes an order from the phone's list. */
export function useAcceptance(row: OrderRow, form: PublishedForm) {
  const operatingInfo = asOperator(currentUser())
  const { screen, ready, distribute } = useDistribution(row, form, {
    taker: ({ institutionCode, institutionName, teamCode }) => ({
      operatingInfo,
      institutionCode,
      institutionName,
      teamCode,
    }),
    checks: [{ fails: () => Object.values(operatingInfo).includes(''), text: '请获取接单人信息' }],
    stillWaits: checkCanAccept2,
  })

  return {
    operator: plainNameWithLogin(operatingInfo.operName, operatingInfo.operCode),
    screen,
    ready,
    accept: distribute,
  }
}
