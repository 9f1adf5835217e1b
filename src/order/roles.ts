import { shallowRef } from 'vue'
import { getUserAppRoles, type Role } from '@/api/operators'

const matches = {
  equal: (id: string, configured: string) => id === configured,
  ignoreCase: (id: string, configured: string) => id.toLowerCase() === configured.toLowerCase(),
  prefix: (id: string, configured: string) => id.startsWith(configured),
}

/** The user's roles. The screen loads them with `load()`; until that has succeeded, the user holds none. */
export function useRoles(find: () => Promise<Role[] | null> = getUserAppRoles) {
  const held = shallowRef<Role[]>([])

  /** Whether the user holds one of these configured roles. A role that isn't configured is held by nobody. */
  const holds = (configured: string[], match: keyof typeof matches = 'equal') =>
    configured.some((role) => role && held.value.some(({ id }) => id && matches[match](id, role)))

  const holdsOtherThan = (configured: string[]) =>
    held.value.some(({ id }) => !id || !configured.includes(id))

  return { holds, holdsOtherThan, load: async () => void (held.value = (await find()) ?? []) }
}
