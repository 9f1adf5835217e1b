import { readSettings } from '../../build/settings'

/** The settings that the build puts into the screens: the servers expect the same keys and codes. */
export const settings = readSettings(process.env)
