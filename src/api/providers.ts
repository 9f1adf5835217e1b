/** The values of the login's `serviceProviderCode`: which business the user works for. */
export const Provider = {
  install: '1001',
  finance: '1002',
  general: '1003',
  roadside: '1005',
  charging: '1067',
} as const

export type ProviderCode = (typeof Provider)[keyof typeof Provider]
