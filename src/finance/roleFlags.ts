import { computed, reactive } from 'vue'
import { getFinanceRoles } from '@/api/finance/firstRequests'
import { useRoles } from '@/order/roles'

const fieldRoles = [config.ROLES_FAWGWJR, config.ROLES_TGJR, config.ROLES_FUWGWJR]

/** What the user's finance roles let him see. Until `load` has answered, and when it fails, he holds none. */
export function useRoleFlags() {
  const roles = useRoles(getFinanceRoles)
  return reactive({
    load: () => roles.load().catch(() => undefined),
    /** Those who only go on visits aren't shown the outward distance. */
    hiddenTotalDistance: computed(() => !roles.holdsOtherThan(fieldRoles)),
    /** A supervisor sees the reference toll and may evaluate a visit. */
    haveRefRules: computed(() => roles.holds([config.ROLES_FWZGJR])),
  })
}

export type RoleFlags = ReturnType<typeof useRoleFlags>
