import { onActivated, reactive, ref } from 'vue'
import { isAutoSaveOn } from '@/api/install/construction'
import { usePoll } from '@/shell/screen/timers'
import type { Occasion } from '../form/formTable'

const clock = (now: Date) => [now.getHours(), now.getMinutes(), now.getSeconds()].join(':')

/** Saves a draft every five seconds, where the servers want that. `save` tells whether it has. */
export function useAutoSave(save: () => Promise<boolean>) {
  const isOn = ref(false)
  /** Of the last draft that has arrived. */
  const time = ref('')
  /** Saves that come with something else say as much as the one before them did. */
  let quiet = true

  const timer = usePoll(async () => {
    const now = new Date()
    if (await save()) time.value = clock(now)
  }, 5000)

  // Going back to the detail has stopped it.
  onActivated(() => isOn.value && timer.start())

  async function start() {
    if (!(await isAutoSaveOn().catch(() => false))) return
    isOn.value = true
    timer.start()
  }

  /** Hears of every save before it leaves. */
  function note(occasion: Occasion) {
    if (occasion === 'autoSave') quiet = true
    if (occasion === 'save' || occasion === 'back') quiet = false
  }

  return reactive({ isOn, time, start, stop: timer.stop, note, isQuiet: () => quiet })
}
