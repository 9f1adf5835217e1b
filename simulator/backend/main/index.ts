import type { Controller } from '../api'
import { common } from './common'
import { membership } from './membership'

/** The controllers of the main API, one file each. */
export const controllers: Controller[] = [common, membership]
