// The supplementary fields of a fee application: as they come, as they are filled in, and as they are sent.
import type { DescribedField, FieldProperty, Interval } from '@/api/general/feeRules'
import type { ResourceItem } from '@/api/resource'
import type { DateUnit } from '@/components/fields/dateColumns'
import { day, hour, minute, month, second } from '@/shell/display'
import { parseJson } from '@/shell/util/parseJson'

export interface FieldInfo extends DescribedField {
  fieldProperty: FieldProperty
}

/** The option of a radio field for which the user types an answer of his own. */
export const other = '其他'

const takesSeveral = ({ componentType }: DescribedField) =>
  ['checkbox', 'selectMultiple'].includes(componentType)
const isRadio = ({ componentType }: DescribedField) => componentType === 'radio'
const choices = ({ optionsList }: FieldProperty) => (optionsList ?? []).map(({ value }) => value)

export const textOf = ({ defaultValue }: FieldProperty) => String(defaultValue ?? '')
export const listOf = <Item = string>({ defaultValue }: FieldProperty) =>
  (Array.isArray(defaultValue) ? defaultValue : []) as Item[]
/** The kinds of files that an attachment field takes. */
export const kindsOf = ({ attachmentInfo }: FieldProperty) => attachmentInfo?.formatInfo?.responseType ?? []
export const intervalOf = ({ defaultValue }: FieldProperty) => (defaultValue || {}) as Interval

function editable(field: DescribedField, given?: FieldProperty | null): FieldInfo {
  const property = given ?? parseJson<FieldProperty | null>(field.fieldPropertyJson, null) ?? {}
  if (takesSeveral(field) || field.componentType === 'select')
    for (const option of property.optionsList ?? []) option.name = option.label
  if (takesSeveral(field) || field.componentType === 'attachment')
    property.defaultValue = listOf<string>(property)
  return { ...field, fieldProperty: property }
}

export const describedFields = (fields?: DescribedField[] | null) =>
  (fields ?? []).map((field) => editable(field))

/** A stored answer that is none of the options was typed under "其他", and is shown there again. */
function withOwnWords(field: FieldInfo): FieldInfo {
  const property = field.fieldProperty
  const [answer, offered] = [textOf(property), choices(property).map(String)]
  if (isRadio(field) && answer && !offered.includes(answer) && offered.includes(other)) {
    property.radioRemark = answer
    property.defaultValue = other
  }
  return field
}

export function storedFields(json?: string | null): FieldInfo[] {
  const fields = parseJson<DescribedField[] | null>(json, null)
  return Array.isArray(fields)
    ? fields.map((field) => withOwnWords(editable(field, field.fieldProperty)))
    : []
}

/** The ticked options that are still on offer, in the sequence of the list. */
const ticked = (property: FieldProperty) =>
  [...new Set(choices(property))].filter((value) => listOf(property).includes(value))

function isAnswered(field: FieldInfo): unknown {
  const property = field.fieldProperty
  if (takesSeveral(field)) return ticked(property).length
  if (isRadio(field)) return textOf(property) && choices(property).map(String).includes(textOf(property))
  if (field.componentType !== 'dateInterval') return textOf(property)
  return intervalOf(property).startDate && intervalOf(property).endDate
}

function missing(field: FieldInfo): string | undefined {
  const { fieldName, componentType, ifRequired, fieldProperty } = field
  if (!ifRequired) return undefined
  if (componentType !== 'attachment') return isAnswered(field) ? undefined : `请填写${fieldName}`
  // Nobody can add files to a field that allows no type of file.
  if (!kindsOf(fieldProperty).length) return undefined
  const least = Number(fieldProperty.attachmentInfo?.minValue)
  return listOf(fieldProperty).length < least ? `${fieldName},上传文件数量至少为${least}` : undefined
}

/** The notice for an answer that is wrong. A limit of 0 means that there is none. */
function malformed(field: FieldInfo): string | undefined {
  const { fieldName, componentType, fieldProperty: property } = field
  const answer = textOf(property)
  if (isRadio(field) && answer === other && !property.radioRemark) return `${fieldName}，请补充其他项信息`
  if (componentType !== 'inputNumber' || !answer) return undefined
  if ((answer.split('.')[1] ?? '').length > (Number(property.decimalPlaces) || Infinity))
    return `${fieldName}，默认值位数不符合要求，请修改`
  const min = Number(property.valueRange?.minValue) || -Infinity
  const max = Number(property.valueRange?.maxValue) || Infinity
  return Number(answer) > max || Number(answer) < min ? `${fieldName}，默认值超出数值范围，请修改` : undefined
}

/** The notice for the first fault: missing answers before wrong ones. Fields that the user can't edit are skipped. */
export function wrongField(all: FieldInfo[]): string {
  const fields = all.filter(({ ifUpdate }) => ifUpdate !== false)
  return [...fields.map(missing), ...fields.map(malformed)].find(Boolean) ?? ''
}

function sentAnswer(field: FieldInfo): FieldProperty['defaultValue'] {
  const property = field.fieldProperty
  if (takesSeveral(field) && field.ifRequired) return ticked(property)
  if (isRadio(field) && property.defaultValue === other) return property.radioRemark || other
  if (field.componentType !== 'attachment') return property.defaultValue
  return listOf<ResourceItem>(property).map((file) => ({ ...file, loading: 2 }))
}

/** Packs copies of the fields: if the servers refuse them, the form still shows what the user has entered. */
export const sentFields = (fields: FieldInfo[]) =>
  JSON.stringify(
    fields.map((field) => ({
      ...field,
      fieldProperty: { ...field.fieldProperty, defaultValue: sentAnswer(field) },
    })),
  )

const dateForms: Record<string, { unit: DateUnit; cut: typeof day } | undefined> = {
  'yyyy-mm': { unit: 'month', cut: month },
  'yyyy-mm-dd': { unit: 'day', cut: day },
  'yyyy-mm-dd hh': { unit: 'hour', cut: hour },
  'yyyy-mm-dd hh:ii:ss': { unit: 'minute', cut: second },
}

/** How a date is picked and stored: `unit` is the smallest part to pick, `cut` writes it in the rule's format. */
export const dateForm = ({ dateTypeInfo }: FieldProperty) =>
  dateForms[dateTypeInfo?.dateType ?? ''] ?? { unit: 'minute' as const, cut: minute }
