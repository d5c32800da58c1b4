import { phpRequest } from '@/api/script/service'

/** Somebody who takes courses. */
export interface Student {
  id: string
  /** The health file that the record belongs to. */
  sn?: string | null
}

export const getStudents = (fields: { user_id: string }) =>
  phpRequest<{ list?: Student[] | null } | null>('education.student_managerStudentList', fields, 'POST', true)
