/** The construction teams, by the numbers under which orders keep them. */
const names = [`${config.QNINFOS_BRANDNAME}团队`, '客户团队']

export const teamName = (team?: number | null): string | undefined => names[team ?? -1]
