import type { Controller } from '../api'

/** The side services by the name in their address, one file each. */
export const services: Record<string, Controller[]> = {}
