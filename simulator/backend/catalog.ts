import type { Catalog, Feature } from './feature'
import { charging } from './lines/charging/line'
import { finance } from './lines/finance/line'
import { general } from './lines/general/line'
import { install } from './lines/install/line'
import { vehicle } from './lines/vehicle/line'
import { uniqueMap } from './uniqueMap'
import type { LineName } from './world'

const files = import.meta.glob<{ default?: Feature }>(['./{common,lines}/**/*.ts', '!**/*.test.ts'], {
  eager: true,
})

const features = Object.entries(files).flatMap(([file, { default: feature }]) =>
  feature ? { ...feature, file, line: /^\.\/lines\/(\w+)/.exec(file)?.[1] as LineName | undefined } : [],
)

const gather = <T>(what: string, entriesOf: (feature: Feature) => [string, T][]) =>
  uniqueMap(what, features, entriesOf)

export const catalog: Catalog = {
  lines: { install, finance, vehicle, general, charging },
  features,
  dictionary: gather('dictionary code', ({ dictionary = {} }) => Object.entries(dictionary)),
  workflows: gather('workflow of type', ({ workflows = {} }) => Object.entries(workflows)),
  forms: gather('form', ({ forms = [] }) => forms.map((form) => [form.formCode, form])),
}
