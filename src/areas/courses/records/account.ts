import { is } from '@/common/codes'
import { getUser } from '@/store/service'

/** Who works with courses: an administrator and an assistant see to several teachers, a teacher to himself. */
const kindIs = (code: number) => is(getUser()?.type, code)

export const isAdministrator = () => kindIs(1)
export const isTeacher = () => kindIs(8)
export const isAssistant = () => kindIs(10)
