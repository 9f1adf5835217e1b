/** Kinds of employer: the servers' dictionary, of which the phone keeps a copy. */
export const unitProperties = [
  { code: '1', name: '国有企业' },
  { code: '2', name: '民营企业' },
  { code: '3', name: '个体工商户' },
  { code: '4', name: '机关事业单位' },
]
