import { canChooseTeacher } from '@/areas/courses/records/account'
import { getUser } from '@/store/service'
import type { Post } from './post'

/** A post as its card shows it. */
export interface Creation extends Post {
  /** How high its cover is for its width; 0 without one. */
  coverRatio: number
}

/**
 * In whose name a new creation is published: administrators and assistants choose a teacher, by his account as a consumer;
 * everybody else writes for himself.
 */
export const creationAuthorId = (chosenTeacherId: string | undefined): string | undefined =>
  canChooseTeacher() ? chosenTeacherId || undefined : getUser()?.id

/** What is very tall or very wide is cropped, and what has not come stands in a square. */
export const limitCoverRatio = (coverRatio = 1): number => Math.min(Math.max(coverRatio, 1 / 2), 16 / 9)

/** Of 14 px each, on most phones. */
const LETTERS_IN_LINE = 10
const textWidth = (text: string) => [...text].reduce((sum, one) => sum + (one > '\u2e80' ? 1 : 0.55), 0)

/** How high a card is for its width, near enough to tell which column is the lower one. */
export const estimateCardHeightPerWidth = ({
  title,
  coverRatio,
}: Pick<Creation, 'title' | 'coverRatio'>): number =>
  coverRatio + (textWidth(title ?? '') > LETTERS_IN_LINE ? 0.55 : 0.43)
