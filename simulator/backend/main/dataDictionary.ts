import type { Controller } from '../api'
import { dictionary } from '../seeds/dictionary'

export const dataDictionary: Controller = (on) => {
  on.get(
    'DataDictionary/GetChildDictionaryByCode',
    { code: 'text' },
    ({ given }) => dictionary[given.code] ?? [],
  )
}
