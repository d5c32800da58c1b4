import { commissionDoubt } from '@/common/amounts'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy, isDeepEqual } from '@/common/json'
import { mergeChanges } from '@/common/merge'
import { confirmDoubts } from '@/components/forms/confirmDoubts'
import { useDraft } from '@/components/forms/useDraft'
import { useValidation } from '@/components/forms/useValidation'
import { useAction } from '@/components/requests/useAction'
import { toast } from '@/platform/dialogs'
import { back, backAfterDelay, useOpenerData, usePage } from '@/platform/router'
import { loadLatestCourse } from './findCourse'
import type { Course } from './records/course'
import type { CourseDraft } from './records/courseDraft'

/** What a list hands over to a form. */
export interface CourseFormInput {
  course?: Course
  /** Has the list show where a new one lies: on the shelf, or off it. */
  showShelf: (shelf: 1 | -1) => void
}

/** What the back end says about a course that it has stored; may be empty. */
export type SuccessMessage = string

/** What tells the forms of the kinds of courses apart. */
interface CourseFormOptions<Draft extends CourseDraft> {
  if_more?: 1 | -1
  /** The form of a stored course, or of what a new one begins with. */
  toDraft: (stored: Partial<Course>) => Draft | Promise<Draft>
  getErrors: (draft: Draft) => FieldErrors
  getPrice: (draft: Draft) => Code | null | undefined
  store: (draft: Draft, before?: Draft) => Promise<SuccessMessage>
  /** What is said where it has none. */
  successText?: string
  /** What is still to be seen to once it is stored. Tells whether that has led to another page. */
  afterSave?: (draft: Draft, before?: Draft) => Promise<boolean>
}

/** A course in its form, drawn by `<CourseForm>`: the one that the page's address names, or a new one. */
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

  /** What is typed once more as it was is no change. */
  function isChanged() {
    const { before, data } = course
    return !isDeepEqual(mergeChanges(before, data, before), before)
  }

  const { validate } = useValidation(() => getErrors(course.data!))
  const { act: save, busy } = useAction(async () => {
    if (!validate()) return
    // An approved one would go off the shelf, to be looked at once more.
    if (is(course.before?.status, 1) && !isChanged()) return back()
    const base = course.data!.commisson_base_amount
    if (!(await confirmDoubts(commissionDoubt(base, getPrice(course.data!))))) return
    const draft = id ? await course.latest() : course.data!
    const word = await store(draft, course.before)
    if (!id) input?.showShelf(is(draft.if_show, 1) ? 1 : -1)
    const hasLeft = await afterSave?.(draft, course.before)
    toast(word || successText)
    if (!hasLeft) await backAfterDelay(1500)
  })

  return { course, save, busy }
}
