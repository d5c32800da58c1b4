import { choosesTeacher } from '@/areas/courses/records/account'
import { getUser } from '@/store/service'

/**
 * In whose name a new creation is published: administrators and assistants choose a teacher, by his account as a consumer;
 * everybody else writes for himself.
 */
export const authorOf = (chosen: string | undefined): string | undefined =>
  choosesTeacher() ? chosen || undefined : getUser()?.id
