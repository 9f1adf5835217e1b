import { computed, reactive, ref, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import { backOne } from '@/shell/exits'
import { dropScreen } from '@/shell/frame'
import { useAction } from '@/shell/useAction'
import { useScreen } from '@/shell/useScreen'
import { useUnsent } from '@/shell/useUnsent'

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
export function useCorrection<Data extends object>(id: string, spec: CorrectionSpec<Data>) {
  const { name, meta } = useRoute()
  const data = ref() as Ref<Data | undefined>
  const asStored = ref<string>()
  const { loading, failed, reason, reload } = useScreen({
    async load() {
      data.value = await spec.read()
      asStored.value = JSON.stringify(data.value)
    },
  })
  useUnsent(() => !meta.keep && JSON.stringify(data.value) !== asStored.value)

  const { run: save, running: saving } = useAction({
    checks: () => spec.wrong?.(data.value!),
    confirm: async () => (await spec.confirm?.(data.value!)) ?? true,
    async send() {
      await spec.send(data.value!)
      asStored.value = JSON.stringify(data.value)
      // Both show what was true before.
      dropScreen('orderDetail', id)
      dropScreen(String(name), id)
    },
    done: spec.done,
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
