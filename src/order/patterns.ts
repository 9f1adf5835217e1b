const mobile = /^1(3\d|4[014-9]|5[0-35-9]|6[25-7]|7[0-8]|8\d|9[0-35-9])\d{8}$/

/** Eleven digits in one of the ranges that the carriers give out. */
export const isMobile = (text: string) => mobile.test(text)

/** A fixed-line number with area code and hyphen, or a mobile number of any range. */
export const phonePattern = /0\d{2,3}-\d{7,8}|1[3-9]\d{9}/
export const isPhone = (text: string) => new RegExp(`^(?:${phonePattern.source})$`).test(text)
