/** Order for their own store only. */
export const storeRoles = [config.ROLES_MD, config.ROLES_MDCK, config.ROLES_MDXZL]

/** Lead our own team: they may name who takes a new order. */
export const leaderRoles = [config.ROLES_FWZG, config.ROLES_FWGW]

/** Take a new order themselves when the customer's team does the work. */
export const customerTeamRoles = [config.ROLES_KU, config.ROLES_MD, config.ROLES_MDCK, config.ROLES_CSFZR]

/** May settle an order otherwise than its unit does. */
export const settlementRoles = [config.ROLES_CDGLY, config.ROLES_YWZH]
