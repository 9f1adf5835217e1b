import { computed } from 'vue'
import { useRoles } from '@/order/roles'

const storeRoles = [config.ROLES_CDGLY, config.ROLES_YWZH, config.ROLES_QYYY]
const fieldRoles = [
  config.ROLES_FWZG,
  config.ROLES_FWGW,
  config.ROLES_YG,
  config.ROLES_YGSH,
  config.ROLES_YGBSH,
]

/** What the user's roles change in the detail. */
export function useDetailRoles() {
  const { load, holds } = useRoles()
  let asked: Promise<unknown> | undefined

  return {
    /** Loads the roles once. After a failure the user counts as one without roles. */
    known: () => (asked ??= load().catch(() => undefined)),
    startsWithLog: computed(() => holds([config.ROLES_CDGLY])),
    /** May dispatch or accept an order that has no store or settlement unit yet. */
    mayLackStore: () => holds(storeRoles),
    mayLocate: computed(() => !holds(fieldRoles)),
  }
}

export type DetailRoles = ReturnType<typeof useDetailRoles>
