import { computed, reactive } from 'vue'
import { useRoute } from 'vue-router'
import { toast } from '@/shell/notice'
import type { Fault } from '@/shell/screen/checks'
import { backOne } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

interface CorrectionSpec<Data> {
  /** Nothing when the servers don't know the order. */
  read(): Promise<Data | undefined>
  wrong?(data: Data): Fault | undefined | Promise<Fault | undefined>
  confirm?(data: Data): Promise<boolean>
  send(data: Data): Promise<unknown>
  done: string | ((data: Data) => string)
  /** How long the toast stands before the screen closes, in ms. */
  wait?(data: Data): number
}

/** Corrects one part of an order whose result was submitted already, and returns to the list of parts. */
export function useCorrection<Data extends object>(id: string, description: CorrectionSpec<Data>) {
  const { name } = useRoute()
  const { done } = description
  const screen = useScreen({ load: description.read })

  const save = useAction({
    checks: () => description.wrong?.(screen.data!),
    confirm: async () => (await description.confirm?.(screen.data!)) ?? true,
    async send() {
      await description.send(screen.data!)
      // Where these screens are kept alive, they still have the old data: they must load anew.
      dropScreen('orderDetail', id)
      dropScreen(name, id)
    },
    done: () => toast(typeof done === 'string' ? done : done(screen.data!)),
    then: () => backOne(description.wait?.(screen.data!) ?? 2000),
  })

  return reactive({ screen, data: computed(() => screen.data), save })
}
