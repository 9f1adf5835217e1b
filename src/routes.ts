import type { RouteRecordInfo } from 'vue-router'
import { routes as charging } from './charging/routes'
import { routes as finance } from './finance/routes'
import { routes as general } from './general/routes'
import { routes as install } from './install/routes'
import { routes as vehicle } from './vehicle/routes'

export const screens = [...install, ...vehicle, ...finance, ...general, ...charging]

type Name = (typeof screens)[number]['name']

declare module 'vue-router' {
  interface TypesConfig {
    RouteNamedMap: { [Route in Name]: RouteRecordInfo<Route> }
  }
}
