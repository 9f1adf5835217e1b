import type { ListedOrder, OrderScreen } from '../shared/orderList'
import type { Person } from '../shared/people'
import type { PublishedForm } from '../shared/publishedForm'
import type { Controller } from './api'
import type { ServiceName } from './services'
import type { DemoOrder, LineName, World } from './world'

/** The default export of a file under `common` or `lines`: what the servers do and know for one topic. */
export interface Feature {
  /** Whose endpoints `controller` registers; the main API's unless told. */
  service?: ServiceName
  controller?: Controller
  /** Orders that a person can walk through. */
  orders?: (world: World) => DemoOrder[]
  /** Orders that are there for the stories; the phone lists them last. */
  fixtures?: (world: World) => DemoOrder[]
  /** Workflows by order type, for the types that don't follow their line's. */
  workflows?: Record<string, Steps>
  /** Further buttons in the phone's list, asked for each order of the line. */
  buttons?: (order: DemoOrder, person: Person) => OrderScreen[]
  /** The data dictionary: the children of a code. */
  dictionary?: Record<string, DictionaryEntry[]>
  /** The rule service, by rule type. Several features may bring rules of one type. */
  attachmentRules?: Record<string, AttachmentRule>
  forms?: PublishedForm[]
  operationForms?: OperationForm[]
}

/** A business line: its workflow, and how the phone's own list shows its orders. */
export interface Line {
  title: string
  steps: Steps
  /** Nothing when this person doesn't work with the order. */
  list: (order: DemoOrder, person: Person) => Omit<ListedOrder, 'id'> | undefined
}

/** What all features have brought. */
export interface Catalog {
  lines: Record<LineName, Line>
  features: (Feature & { file: string; line?: LineName })[]
  dictionary: Map<string, DictionaryEntry[]>
  workflows: Map<string, Steps>
  forms: Map<string, PublishedForm>
}

/** A workflow: the step that an order waits for, by its status. */
export type Steps = Record<number, Step>

export interface Step {
  node: string
  /** What the log waits for: 待…接单 */
  waits: string
  outcomes: Outcome[]
}

/** What may come out of a step, and where the order stands then. */
export interface Outcome {
  code: string
  accepted: boolean
  status: number
  /** What the log says of it. */
  message: string
  stepType?: string
  messageType?: string
  /** Who has the next step: who was picked for it, or who decided this one. Else it is anybody's. */
  next?: 'picked' | 'same'
}

export interface DictionaryEntry {
  id?: string
  code: string
  name: string
  [more: string]: unknown
}

/** What must be photographed, by what is known of the order; nothing when the rule doesn't apply to it. */
export type AttachmentRule = (known: Record<string, string>) => object[] | undefined

/** The form and view that an operation uses; a row that names the order's type holds over one that names none. */
export interface OperationForm {
  operation: string
  orderType?: string
  formCode: string
  labelCode: string
}
