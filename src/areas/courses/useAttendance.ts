import { computed, reactive } from 'vue'
import { checkReply, ReplyError, unwrap, messageIn } from '@/api/reply'
import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import { clearStepDraft, useStepDraft } from '@/components/forms/useStepDraft'
import { unsavedQuestion } from '@/components/forms/useUnsavedWarning'
import { useBackButton } from '@/components/page/useLeaveGuard'
import { loadBeforeAction } from '@/components/requests/loadBeforeAction'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { useAction } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import { confirm, toast } from '@/platform/dialogs'
import { back } from '@/platform/router'
import { getUser } from '@/store/service'
import { getSignInfo, signAllStudent } from './api/schedule'
import type { AttendanceRecord } from './records/schedule'
import { isPresent } from './records/timetable'

const DRAFT_NAME = 'attendance'

/**
 * Attendance list of a lesson. The user's changes are stored on the phone until they have been saved, so they survive errors and
 * restarts.
 */
export function useAttendance(lessonId: string) {
  const attendance = useRecord(async () => {
    const { data, ...reply } = await getSignInfo({ course_list_id: lessonId })
    return { ...reply, data: { list: data?.list ?? [] } }
  })
  const rows = computed(() => attendance.data?.list ?? [])

  /**
   * The user's changes by student id. `from` is the status before the change. `sent` is the last submitted status, which may be
   * saved even if the response was lost.
   */
  const changes = reactive<Record<string, { from: Code; to: Code; sent?: Code }>>({})
  useStepDraft(DRAFT_NAME, lessonId, changes)

  const storedStatus = ({ sign_status }: AttendanceRecord) => sign_status ?? ''
  const statusOf = (row: AttendanceRecord) => changes[row.student_id]?.to ?? row.sign_status
  const isChanged = (row: AttendanceRecord) =>
    row.student_id in changes && !is(statusOf(row), storedStatus(row))

  function setStatus(row: AttendanceRecord, to: Code) {
    const { from = storedStatus(row), sent } = changes[row.student_id] ?? {}
    if (is(to, from) && sent === undefined) delete changes[row.student_id]
    else changes[row.student_id] = { from, to, sent }
  }

  /** Whether a colleague has changed the student's attendance since the user last saw it. */
  function isChangedByOthers(row: AttendanceRecord) {
    const change = changes[row.student_id]
    return change && !is(storedStatus(row), change.from, change.to, change.sent ?? change.from)
  }

  function clearChanges() {
    attendance.change({ list: rows.value.map((row) => ({ ...row, sign_status: statusOf(row) })) })
    for (const id of Object.keys(changes)) delete changes[id]
  }

  const { act: save, busy } = useAction(async () => {
    // Saving sends the attendance of all students. The latest attendance is loaded first, so that the changes of colleagues
    // aren't overwritten.
    const now = await loadBeforeAction(() => unwrap(getSignInfo({ course_list_id: lessonId })))
    attendance.change({ list: now?.list ?? rows.value })
    const contested = rows.value.filter(isChangedByOthers)
    for (const { student_id } of contested) delete changes[student_id]
    if (contested.length)
      throw new ReplyError(
        `${contested.map(({ name }) => name).join('、')}的考勤刚刚被修改过，请核对后重新保存`,
      )
    const list = rows.value.map((row) => ({
      student_user_id: row.user_id,
      student_id: row.student_id,
      status: statusOf(row),
    }))
    for (const change of Object.values(changes)) change.sent = change.to
    const reply = await sendAndVerify(
      async () =>
        checkReply(await signAllStudent({ user_id: getUser()?.id, course_schedule_id: lessonId, list })),
      async () => {
        await attendance.load()
        return !attendance.failure && !rows.value.some(isChanged)
      },
    )
    toast(messageIn(reply) || '操作成功')
    clearChanges()
    await attendance.load()
  })

  useBackButton(async () => {
    if (rows.value.some(isChanged) && !(await confirm(unsavedQuestion, '离开'))) return
    // Deletes the unsaved changes that are stored on the phone. If the attendance list hasn't loaded, the changes are kept,
    // because the user hasn't seen them.
    if (attendance.data) clearStepDraft(DRAFT_NAME, lessonId)
    back()
  })

  return {
    attendance,
    rows,
    presentCount: computed(() => rows.value.filter(isPresent).length),
    statusOf,
    setStatus,
    save,
    busy,
  }
}
