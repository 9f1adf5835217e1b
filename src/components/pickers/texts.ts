export const nothingFound = '抱歉,你查询的信息不存在'
/** Stands in front of the server's reason. */
export const serviceFailed = '接口异常,请稍后再试,'
