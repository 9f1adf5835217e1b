/** A mobile number without its middle; other numbers are shown as they are. */
export const maskedPhone = (number?: string | null) =>
  String(number ?? '').replace(/^(\d{3})\d{4}(\d{4})$/, '$1****$2')
