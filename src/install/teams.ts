/** The names of the construction teams, by their number in an order's `privoder`. */
const names = [`${config.QNINFOS_BRANDNAME}团队`, '客户团队']

export const teamName = (team?: number | null): string | undefined => names[team ?? -1]
