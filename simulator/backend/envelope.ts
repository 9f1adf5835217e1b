/** How the centres answer; what they refuse stands in here, too. */
export const envelope = (Data: unknown, AllMessages = '') => ({
  HasErrors: !!AllMessages,
  AllMessages,
  Data: Data ?? null,
})
