import { canChooseTeacher } from '@/areas/courses/records/account'
import { getUser } from '@/store/service'
import type { Post } from './post'

/** A teacher's post with the proportions of its cover. */
export interface Creation extends Post {
  /** Height of the cover divided by its width. 0: no cover. */
  coverRatio: number
}

/**
 * Returns the id of the account for which a new post is published. Administrators and assistants publish for the chosen teacher,
 * all other users for themselves.
 */
export const creationAuthorId = (chosenTeacherId: string | undefined): string | undefined =>
  canChooseTeacher() ? chosenTeacherId || undefined : getUser()?.id

/**
 * Limits the ratio of a cover's height to its width, so that very tall or wide pictures are cropped. Returns 1 (a square) if the
 * ratio is missing.
 */
export const limitCoverRatio = (coverRatio = 1): number => Math.min(Math.max(coverRatio, 1 / 2), 16 / 9)

/** Number of characters that fit in one line of a card. Longer titles need two lines. */
const LETTERS_IN_LINE = 10
const textWidth = (text: string) => [...text].reduce((sum, one) => sum + (one > '\u2e80' ? 1 : 0.55), 0)

/**
 * Estimates the ratio of a card's height to its width. New cards are added to the shortest column, and an estimate is enough to
 * find this column.
 */
export const estimateCardHeightPerWidth = ({
  title,
  coverRatio,
}: Pick<Creation, 'title' | 'coverRatio'>): number =>
  coverRatio + (textWidth(title ?? '') > LETTERS_IN_LINE ? 0.55 : 0.43)
