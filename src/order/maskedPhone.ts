/** A mobile number without its middle; other numbers are shown as they are. */
export const maskedPhone = (number = '') =>
  /^\d{11}$/.test(number) ? number.replace(/^(...)....(....)$/, '$1****$2') : number
