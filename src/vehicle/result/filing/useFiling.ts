import { until } from '@vueuse/core'
import { ref } from 'vue'
import { FilerType, FilingObject, type Filer } from '@/api/vehicle/filing'
import type { OrderFiler } from '@/api/vehicle/result'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { stopped } from '@/shell/screen/useAction'
import { latest } from '@/shell/util/latest'
import type { OpenRecord } from '../record'
import { blankFiler, filerChecks, knownFiler } from './filers'
import { readPolicy, type Policy } from './policy'

/** Who is on file for the funder. The persons of an extra order are neither checked nor numbered. */
export function useFiling(id: string, record: OpenRecord, isFiling: boolean, isExtraOrder: boolean) {
  const applies = isFiling && !isExtraOrder
  const { workOrderRecordInfo: work, funderRecordInfo: funder } = record
  const filers = () => funder?.funderRecorders ?? []
  const isCompany = () => funder?.recordObject === FilingObject.company
  const keep = (funderRecorders: OrderFiler[]) => void (funder && Object.assign(funder, { funderRecorders }))
  const add = () => keep([...filers(), blankFiler(id)])

  /** The persons whom the user has added, but not those whom the policy names by now. A company has none. */
  const addedBeside = (known: Filer[]) =>
    filers().filter(
      ({ recordId, recordHolder: name }) =>
        !isCompany() && recordId === 0 && name && !known.some(({ recordHolder }) => recordHolder === name),
    )

  /** The policy whose persons are in the form. While it stays the same, so do they, as the user has saved them. */
  let taken: string | undefined

  /** `edited`: the user has worked on the persons, or sent them, while the policy was read: they stay as they are. */
  function take(policy: Policy, edited: boolean) {
    if ('refusal' in policy) {
      if (policy.wrongMethod) {
        work.handlingMethodName = ''
        work.handlingMethodCode = ''
      }
      return toast(policy.refusal)
    }
    if (funder) Object.assign(funder, policy.fields)
    const answer = JSON.stringify(policy)
    if (policy.filers.length && !edited && answer !== taken) {
      keep([...policy.filers.map((filer) => knownFiler(id, filer)), ...addedBeside(policy.filers)])
      taken = answer
    } else if (!filers().length) add()
  }

  const read = latest(readPolicy)
  const reading = ref(false)
  let failed = false
  /** The persons as they were when the reading began; undefined once a submit sends them. */
  let before: string | undefined
  const readingDone = () => until(reading).toBe(false)
  const hasPolicy = () => isFiling && !!work.handlingMethodName
  /** The policy hasn't been read: that would have brought a person, if only a blank one. */
  const isUnread = () => applies && !!funder && hasPolicy() && !filers().length

  async function getPolicyRecordInfo() {
    if (!hasPolicy()) return
    reading.value = true
    failed = false
    before = JSON.stringify(filers())
    void read(record)
      .then((policy) => take(policy, JSON.stringify(filers()) !== before))
      .catch((failure) => {
        failed = true
        failureToast('')(failure)
      })
      .then(() => (reading.value = false))
    await readingDone()
  }

  return {
    filers,
    add,
    remove: (filer: OrderFiler) => keep(filers().filter((other) => other !== filer)),
    getPolicyRecordInfo,
    isUnread,
    /**
     * For a submit: waits for a policy that is being read. It doesn't replace the persons whom the user sends, unless
     * they are still blank.
     */
    settled() {
      if (filers().some((filer) => filer.recordHolder || filer.recordBusinessLicenseNo)) before = undefined
      return readingDone()
    },
    /**
     * Before a submit: asks again for a policy that could not be read, and tells whether that was necessary. Persons
     * who are in the form already are never replaced.
     */
    async readMissing(): Promise<boolean> {
      if (!isUnread()) return false
      await getPolicyRecordInfo()
      if (failed || !hasPolicy()) throw stopped
      return true
    },
    /** After a change of place or handling method: empties the filing and reads the policy that applies now. */
    renew() {
      if (!hasPolicy()) return
      taken = undefined
      if (funder) {
        funder.recordObject = null
        funder.handlePlaceCode = null
        funder.funderRecordId = null
        funder.funderRecorders = []
      }
      void getPolicyRecordInfo()
    },
    checks: () => (applies ? filers().flatMap((filer) => filerChecks(filer, isCompany())) : []),
    complete() {
      if (!applies) return
      filers().forEach((filer, place) => {
        filer.sortOrder = place
        if (isCompany()) filer.recordHolderType = FilerType.company
      })
    },
  }
}
