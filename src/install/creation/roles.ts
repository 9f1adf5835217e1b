/** Roles that can create orders only for their own store and its branches. */
export const storeRoles = [config.ROLES_MD, config.ROLES_MDCK, config.ROLES_MDXZL]

/** Roles that lead our own team: they may choose the receiver of a new order. */
export const leaderRoles = [config.ROLES_FWZG, config.ROLES_FWGW]

/** Roles that receive a new order themselves when the customer's team does the work. */
export const customerTeamRoles = [config.ROLES_KU, config.ROLES_MD, config.ROLES_MDCK, config.ROLES_CSFZR]

/** Roles that may choose another payment type than the settlement unit's. */
export const settlementRoles = [config.ROLES_CDGLY, config.ROLES_YWZH]
