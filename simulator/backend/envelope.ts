/** The response format of several side services, such as the mall. A refusal has it too, its text in `AllMessages`. */
export const envelope = (Data: unknown, AllMessages = '') => ({
  HasErrors: !!AllMessages,
  AllMessages,
  Data: Data ?? null,
})
