import type { ListedOrder, OrderScreen } from '../shared/orderList'
import type { Person } from '../shared/people'
import type { PublishedForm } from '../shared/publishedForm'
import type { Controller } from './api'
import type { ServiceName } from './services'
import type { DemoOrder, LineName, World } from './world'

/** The default export of a file under `common` or `lines`: what the servers do and know for one topic. */
export interface Feature {
  /** The service whose endpoints `controller` registers; by default the main API. */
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
  /** Entries of the data dictionary, by the code of their parent. */
  dictionary?: Record<string, DictionaryEntry[]>
  /** Attachment rules by rule type. Several features may have a rule of the same type. */
  attachmentRules?: Record<string, AttachmentRule>
  forms?: PublishedForm[]
  operationForms?: OperationForm[]
}

/** A business line: its workflow, and how the phone's own list shows its orders. */
export interface Line {
  title: string
  steps: Steps
  /** The order's row in this person's list; undefined when he doesn't work with the order. */
  list: (order: DemoOrder, person: Person) => Omit<ListedOrder, 'id'> | undefined
}

/** The content of all features, put together. */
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
  /** The name of the step while the order waits for it; the log shows 待…接单. */
  waits: string
  outcomes: Outcome[]
}

/** A possible decision on a step, and the order's status after it. */
export interface Outcome {
  code: string
  accepted: boolean
  status: number
  /** Its text in the workflow log. */
  message: string
  stepType?: string
  messageType?: string
  /** Who handles the next step: the person picked for it, or the one who decided this step. If absent, anybody may. */
  next?: 'picked' | 'same'
}

export interface DictionaryEntry {
  id?: string
  code: string
  name: string
  [more: string]: unknown
}

/** The files that an order needs, going by its known properties; undefined when the rule doesn't apply to it. */
export type AttachmentRule = (known: Record<string, string>) => object[] | undefined

/** The form and view that an operation uses. An entry with the order's type comes before one without a type. */
export interface OperationForm {
  operation: string
  orderType?: string
  formCode: string
  labelCode: string
}
