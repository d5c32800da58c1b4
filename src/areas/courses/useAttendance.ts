import { computed, reactive } from 'vue'
import { checkReply, taken, wordIn } from '@/api/reply'
import type { Code } from '@/common/codes'
import { is } from '@/common/codes'
import { asItStands } from '@/components/asking/asItStands'
import { arrives } from '@/components/asking/lostAnswers'
import { useAction } from '@/components/asking/useAction'
import { useRecord } from '@/components/asking/useRecord'
import { useUnsaved } from '@/components/forms/useUnsaved'
import { toast } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { getSignInfo, signAllStudent } from './api/schedule'
import type { SignRow } from './records/schedule'
import { isPresent } from './records/timetable'

/** Who came to a lesson. What the user sets counts once it is saved, and stays when that is refused. */
export function useAttendance(lessonId: string) {
  const signs = useRecord(async () => {
    const { data, ...reply } = await getSignInfo({ course_list_id: lessonId })
    return { ...reply, data: { list: data?.list ?? [] } }
  })
  const rows = computed(() => signs.data?.list ?? [])

  const set = reactive<Record<string, Code>>({})
  const statusOf = ({ student_id, sign_status }: SignRow) => set[student_id] ?? sign_status
  const isSet = ({ student_id, sign_status }: SignRow) =>
    student_id in set && !is(set[student_id], sign_status ?? '')

  function settle() {
    signs.change({ list: rows.value.map((row) => ({ ...row, sign_status: statusOf(row) })) })
    for (const id of Object.keys(set)) delete set[id]
  }

  const { act: save, busy } = useAction(async () => {
    // They are all sent; what a colleague has set meanwhile stays.
    const now = await asItStands(() => taken(getSignInfo({ course_list_id: lessonId })))
    const list = (now?.list ?? rows.value).map((row) => ({
      student_user_id: row.user_id,
      student_id: row.student_id,
      status: statusOf(row),
    }))
    const reply = await arrives(
      async () =>
        checkReply(await signAllStudent({ user_id: getUser()?.id, course_schedule_id: lessonId, list })),
      async () => {
        await signs.load()
        return !signs.failure && !rows.value.some(isSet)
      },
    )
    toast(wordIn(reply) || '操作成功')
    settle()
    await signs.load()
  })
  useUnsaved(() => rows.value.filter(isSet))

  return {
    signs,
    rows,
    present: computed(() => rows.value.filter(isPresent).length),
    statusOf,
    set: (row: SignRow, status: Code) => void (set[row.student_id] = status),
    save,
    busy,
  }
}
