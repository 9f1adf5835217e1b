import {
  onScopeDispose,
  ref,
  shallowRef,
  toValue,
  type MaybeRefOrGetter,
  type Ref,
  type ShallowRef,
} from 'vue'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { useTimeout } from '@/shell/screen/timers'
import { soughtText, withoutMarks } from '../fields/typedText'

type Found<Row> = Row[] | undefined | Promise<Row[] | undefined>

interface SearchOptions<Row> {
  /** Milliseconds without a new letter before a search; without it every letter searches at once. */
  delay?: number
  /** The rows for a text; giving nothing leaves the list as it is. */
  find: (text: string) => Found<Row>
  /**
   * What the list shows without a text. By default nothing; `search`: the rows found for ''; a function: the rows that
   * it gives, with `opening` true when the list has just opened and false when the text was cleared.
   */
  whenEmpty?: 'search' | ((opening: boolean) => Found<Row>)
  /** A shorter text counts as none. */
  atLeast?: number
  /** The blanks around the text are sought, too. */
  asTyped?: boolean
  /** Said when a search finds no rows. */
  nothing?: MaybeRefOrGetter<string | undefined>
  /** When a search finds no rows, those of the search before stay. */
  keepsRows?: boolean
  /** Said in front of the server's reason when a search fails; without it a failure stays silent. */
  failed?: string
  /** A failed search takes the earlier rows away. */
  emptiesOnFailure?: boolean
  /** The list opens with the text and the rows with which it was closed. */
  resumes?: boolean
}

export interface Search<Row> {
  text: Readonly<Ref<string>>
  rows: Readonly<ShallowRef<Row[]>>
  busy: Readonly<Ref<boolean>>
  /** The last search has failed; the rows are those of an earlier one. */
  broken: Readonly<Ref<boolean>>
  /** Starts afresh, without text. */
  open: () => void
  type: (text: string) => void
  close: () => void
}

/** A list that follows a typed text: only the answer to the newest text is shown. */
export function useSearch<Row>(options: SearchOptions<Row>): Search<Row> {
  const { delay = 0, find, whenEmpty, atLeast = 1, nothing, keepsRows, failed } = options
  const text = ref('')
  const rows = shallowRef<Row[]>([])
  const busy = ref(false)
  const broken = ref(false)
  /** The rows with which the list opens could not be loaded: the next search without a text asks for them again. */
  let openingFailed = false

  const sought = () => (options.asTyped ? withoutMarks : soughtText)(text.value)
  const searches = () => sought().length >= atLeast || whenEmpty === 'search'
  const request = latest(async (opening: boolean) =>
    searches() ? find(sought()) : typeof whenEmpty === 'function' ? whenEmpty(opening) : [],
  )

  async function run(opening = false) {
    busy.value = true
    broken.value = openingFailed = false
    try {
      const found = await request(opening)
      const inVain = searches() && found?.length === 0
      if (found && !(inVain && keepsRows)) rows.value = found
      if (inVain) toast(toValue(nothing) ?? '')
    } catch (failure) {
      broken.value = true
      openingFailed = opening
      if (options.emptiesOnFailure) rows.value = []
      if (failed !== undefined) failureToast(failed)(failure)
    }
    busy.value = false
  }

  const later = useTimeout(() => void run(), delay)

  function close() {
    later.stop()
    request.forget()
    busy.value = false
  }

  function type(typed: string) {
    close()
    text.value = typed
    if (!delay || !typed) return void run(openingFailed && !typed)
    busy.value = searches()
    later.start()
  }

  onScopeDispose(close, true)

  function open() {
    close()
    text.value = ''
    rows.value = []
    void run(true)
  }

  const goOn = () => undefined
  return {
    text,
    rows,
    busy,
    broken,
    type,
    ...(options.resumes ? { open: goOn, close: goOn } : { open, close }),
  }
}
