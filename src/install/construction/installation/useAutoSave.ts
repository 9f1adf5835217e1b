import { onActivated, reactive, ref } from 'vue'
import { isAutoSaveOn } from '@/api/install/construction'
import { usePoll } from '@/shell/screen/timers'
import type { Occasion } from '../form/formTable'

const clock = (now: Date) => [now.getHours(), now.getMinutes(), now.getSeconds()].join(':')

/** Saves a draft every five seconds, where the servers want that. `save` tells whether it has. */
export function useAutoSave(save: () => Promise<boolean>) {
  const isOn = ref(false)
  /** When the last draft was saved. */
  const time = ref('')
  /** Auto-saves show no toast, "保存" and the way back do. Any other save does as the one before it. */
  let quiet = true

  const timer = usePoll(async () => {
    const now = new Date()
    if (await save()) time.value = clock(now)
  }, 5000)

  // The timer was stopped when the user went back to the detail.
  onActivated(() => isOn.value && timer.start())

  async function start() {
    if (!(await isAutoSaveOn().catch(() => false))) return
    isOn.value = true
    timer.start()
  }

  /** Call this before every save. */
  function note(occasion: Occasion) {
    if (occasion === 'autoSave') quiet = true
    if (occasion === 'save' || occasion === 'back') quiet = false
  }

  return reactive({ isOn, time, start, stop: timer.stop, note, isQuiet: () => quiet })
}
