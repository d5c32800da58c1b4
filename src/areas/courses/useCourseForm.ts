import { commissionDoubt } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy, isDeepEqual } from '@/common/json'
import { mergeChanges } from '@/common/merge'
import { useDraft } from '@/components/forms/useDraft'
import { useValidation } from '@/components/forms/useValidation'
import { useAction } from '@/components/requests/useAction'
import { toast } from '@/platform/dialogs'
import { back, backAfterDelay, useOpenerData, usePage } from '@/platform/router'
import { loadLatestCourse } from './findCourse'
import type { Course } from './records/course'
import type { CourseDraft } from './records/courseDraft'

/** Data that the course list passes to the course form. */
export interface CourseFormInput {
  course?: Course
  /** Switches the course list to the tab that contains the new course. 1: on the shelf, -1: off the shelf. */
  showShelf: (shelf: 1 | -1) => void
}

/** Message from the back end after saving a course. May be empty. */
export type SuccessMessage = string

/** Settings that differ between the forms for single, series and offline courses. */
interface CourseFormOptions<Draft extends CourseDraft> {
  if_more?: 1 | -1
  /** Converts a stored course, or an empty object for a new course, into form data. */
  toDraft: (stored: Partial<Course>) => Draft | Promise<Draft>
  getErrors: (draft: Draft) => FieldErrors
  getPrice: (draft: Draft) => Code | null | undefined
  store: (draft: Draft, before?: Draft) => Promise<SuccessMessage>
  /** Message that is shown if the back end doesn't send one. */
  successText?: string
  /** Called after saving. Returns whether the function has opened another page. */
  afterSave?: (draft: Draft, before?: Draft) => Promise<boolean>
}

/** Loads and saves the course of a `<CourseForm>`. If the query has no id, the form adds a new course. */
export function useCourseForm<Draft extends CourseDraft>({
  if_more,
  toDraft,
  getErrors,
  getPrice,
  store,
  successText = '操作成功',
  afterSave,
}: CourseFormOptions<Draft>) {
  const { id } = usePage().query
  const input = useOpenerData<CourseFormInput>()
  const course = useDraft<Draft>(async () => {
    const stored = id ? await loadLatestCourse(id, input?.course, if_more) : {}
    return stored ? toDraft(deepCopy(stored)) : null
  })

  /** Whether the user has changed the course. Entering the same value again doesn't count as a change. */
  function isChanged() {
    const { before, data } = course
    return !isDeepEqual(mergeChanges(before, data, before), before)
  }

  const { validate } = useValidation(() => getErrors(course.data!))
  const { act: save, busy } = useAction(async () => {
    if (!validate()) return
    // Saving would take an approved online course off the shelf for another review, so an unchanged course isn't saved.
    if (is(course.before?.status, 1) && !isChanged()) return back()
    const draft = await course.latest(
      (one) => commissionDoubt(one.commisson_base_amount, getPrice(one)),
      // `if_more` is only set for online courses.
      (merged) => id && if_more && is(merged.if_show, 1) && '保存后课程会下架，审核通过后可重新上架',
    )
    const word = await store(draft, course.before)
    if (!id) input?.showShelf(is(draft.if_show, 1) ? 1 : -1)
    const hasLeft = await afterSave?.(draft, course.before)
    toast(word || successText)
    if (!hasLeft) await backAfterDelay(1500)
  })

  return { course, save, busy }
}
