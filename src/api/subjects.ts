import { $api } from '@/shell/http'

/** A kind of work that an order asks for. */
export interface Subject {
  subjectCode: string
  subjectName: string
  subjectClassId?: string | null
}

export async function getAllSubjects(orderType?: string | null): Promise<Subject[]> {
  const found = await $api.get<{ code: string; name: string }[] | null>(
    'Subject/SubjectManage/GetServiceAllSubjectList',
    { orderType },
  )
  return (found ?? []).map(({ code, name }) => ({ subjectCode: code, subjectName: name }))
}
