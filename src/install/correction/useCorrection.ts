import { computed, reactive, ref, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import { backOne } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { useUnsent } from '@/shell/back/useUnsent'

interface CorrectionSpec<Data> {
  /** Nothing when the servers don't know the order. */
  read(): Promise<Data | undefined>
  /** The text of what is wrong. */
  wrong?(data: Data): string | undefined | Promise<string | undefined>
  confirm?(data: Data): Promise<boolean>
  send(data: Data): Promise<unknown>
  done: string
}

/** Corrects one part of an order that has been handed in already, and goes back to the choice of parts. */
export function useCorrection<Data extends object>(id: string, description: CorrectionSpec<Data>) {
  const { name, meta } = useRoute()
  const data = ref() as Ref<Data | undefined>
  const asStored = ref<string>()
  const { loading, failed, reason, reload } = useScreen({
    async load() {
      data.value = await description.read()
      asStored.value = JSON.stringify(data.value)
    },
  })
  useUnsent(() => !meta.keep && JSON.stringify(data.value) !== asStored.value)

  const { run: save, running: saving } = useAction({
    checks: () => description.wrong?.(data.value!),
    confirm: async () => (await description.confirm?.(data.value!)) ?? true,
    async send() {
      await description.send(data.value!)
      asStored.value = JSON.stringify(data.value)
      // Both show what was true before.
      dropScreen('orderDetail', id)
      dropScreen(String(name), id)
    },
    done: description.done,
    then: backOne(2000),
  })

  return reactive({
    data,
    ready: computed(() => !!data.value),
    loading,
    failed,
    reason,
    reload,
    save,
    saving,
  })
}
