import { reactive } from 'vue'
import { SubjectResult, type ServiceRecord, type Subject } from '@/api/vehicle/result'
import { subjectNameOf } from './record'

const mortgageSubjects = [config.SUBJECTCODE_CLDY, config.SUBJECTCODE_JCCLDY, 'S202403221058116681D1422']
const concernsMortgage = (subject?: Subject) => mortgageSubjects.includes(subject?.subjectCode ?? '')
const isDone = ({ serviceResult }: Subject) => serviceResult === SubjectResult.done

/** The subjects of an order, and which of them are done. Only an order with exactly two can be done in part. */
export function useSubjects(record: ServiceRecord) {
  const list = record.recordSubjectDetails ?? []
  const isPair = list.length === 2
  const isPartial = isPair && !list.every(isDone) && list.some(({ serviceResult }) => serviceResult)
  const finished = isPartial ? list.findIndex(isDone) : 0
  const subjectName = subjectNameOf(record)

  const subjects = reactive({
    subjectName,
    isFiling: subjectName === '备案',
    isPair,
    options: list.map(({ subjectName }, value) => ({ text: subjectName ?? '', value })),
    isPartial,
    /** The index of the subject that a partial result has completed; -1: none. */
    finished,
    /** Some subject concerns a mortgage. */
    isRequired: list.some(concernsMortgage),
    /**
     * The completed subject concerns a mortgage. After "部分完成" the first subject is preselected, but only a tap on a
     * subject changes this.
     */
    isPartFinshSubject: isPartial && concernsMortgage(list[finished]),

    needsMortgagee: (): boolean =>
      subjects.isRequired &&
      (list.length === 1 || (isPair && (!subjects.isPartial || subjects.isPartFinshSubject))),

    finish(place: number) {
      subjects.finished = place
      subjects.isPartFinshSubject = concernsMortgage(list[place])
    },

    complete() {
      list.forEach((subject, place) => {
        const done = !subjects.isPartial || place === subjects.finished
        subject.serviceResult = done ? SubjectResult.done : SubjectResult.open
      })
    },
  })
  return subjects
}

export type Subjects = ReturnType<typeof useSubjects>
