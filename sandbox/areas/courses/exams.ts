import type { EndpointGroup } from '../../api.ts'
import { paginateForScript, filterAndSort, createTable } from '../../framework/createTable.ts'
import { Refusal, refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import { percentage } from '../../framework/statistics.ts'
import { timeText } from '../../framework/values.ts'
import { type ExamAttempt, isCorrectChoice, sampleExamAttempts, sampleExams } from './exams.samples.ts'

interface Query {
  user_id?: string
  exam_id?: string
  sn_id?: string
}

const getExam = (id: unknown) => sampleExams.find((one) => one.id === String(id)) ?? refuse('考试不存在')

const attemptScore = ({ exam_id, answers, isGood }: ExamAttempt) => {
  const { exercises, score } = getExam(exam_id)
  const good = exercises.filter((one) => {
    const answer = answers.find(({ exercises_id }) => exercises_id === one.exercises_id)
    return answer && (one.type < 30 ? isCorrectChoice(one, answer) : isGood)
  })
  return {
    score: Math.round((score * good.length) / exercises.length),
    right_ratio: percentage(good.length, exercises.length),
  }
}

const hasOpenQuestions = ({ exam_id }: ExamAttempt) =>
  getExam(exam_id).exercises.some(({ type }) => type > 30)

const toAttemptReply = (attempt: ExamAttempt) => {
  const { id, exam_id, created_at, full_time } = attempt
  return {
    ...{ id, exam_id, created_at, full_time },
    ...attemptScore(attempt),
    is_full_txt: full_time ? '已交卷' : '未交卷',
    is_correct_txt:
      full_time && (attempt.isGood !== undefined || !hasOpenQuestions(attempt)) ? '已批阅' : '待批阅',
  }
}

/** Registers the endpoints for exams. Submitting an attempt a second time has no effect. */
export const examEndpoints: EndpointGroup = (api, store) => {
  const attempts = createTable(sampleExamAttempts(store))

  function fileAttemptForMarking({ id, user_id, exam_id }: ExamAttempt) {
    const { nickName = '', phone = '' } = store.users.rows.find((user) => user.id === user_id) ?? {}
    const mark = (result: { isGood: boolean }) => () => void attempts.change({ id, ...result })
    const name = `${getExam(exam_id).name} ${nickName}`
    store.office.file({
      kind: '试卷',
      name,
      phone,
      admit: mark({ isGood: true }),
      refuse: mark({ isGood: false }),
    })
  }

  /**
   * Registers an exam endpoint. All its errors have the code -1, because the app doesn't recognise other error codes in exam
   * responses.
   */
  const addExamEndpoint = <Fields>(method: string, answer: (fields: Fields) => unknown) =>
    api.script<Fields>(`education.${method}`, ({ fields }) => {
      try {
        return answer(fields)
      } catch (error) {
        if (error instanceof Refusal) return jsonResponse(scriptReply(-1, error.message, null))
        throw error
      }
    })

  const attemptsOf = ({ user_id = '', exam_id }: Query) =>
    attempts.rows.filter(
      (one) => one.user_id === String(user_id) && (!exam_id || one.exam_id === String(exam_id)),
    )
  const findAttempt = ({ user_id, exam_id, sn_id }: Query) =>
    attemptsOf({ user_id, exam_id }).find(({ id, full_time }) =>
      sn_id ? id === String(sn_id) : !full_time,
    ) ?? refuse('没有进行中的考试')
  const unansweredExercises = ({ exam_id, answers, full_time }: ExamAttempt) =>
    full_time
      ? []
      : getExam(exam_id).exercises.filter(
          ({ exercises_id }) => !answers.some((answer) => answer.exercises_id === exercises_id),
        )

  addExamEndpoint<Query & { is_full?: number; subject_id?: string }>(
    'exam_getApiExamListType10',
    ({ user_id, is_full, subject_id }) => {
      const rows = filterAndSort(sampleExams, { subject_id }).map(({ exercises, ...exam }) => {
        const made = attemptsOf({ user_id, exam_id: exam.id })
        const full = made.filter(({ full_time }) => full_time).at(-1)
        const userJoinInfo = {
          userJoinCount: made.length,
          lastUnderway: made.find(({ full_time }) => !full_time) && {},
          lastFullInfo: full && { score: attemptScore(full).score },
        }
        return { ...exam, exercises_count: exercises.length, userJoinInfo }
      })
      const isFull = ({ userJoinInfo }: (typeof rows)[number]) => (userJoinInfo.lastFullInfo ? 1 : -1)
      return { list: rows.filter((row) => !Number(is_full) || isFull(row) === Number(is_full)) }
    },
  )

  addExamEndpoint<Query>('exam_createExamSn', ({ user_id, exam_id }) => {
    const { exam_time, max_num } = getExam(exam_id)
    const made = attemptsOf({ user_id, exam_id })
    if (made.some(({ full_time }) => !full_time)) refuse('您有未交卷的考试，请先完成')
    if (made.length >= max_num) refuse('考试次数已用完')
    const now = Date.now()
    const times = { created_at: timeText(now), end_time: timeText(now + 1000 * exam_time), full_time: '' }
    return toAttemptReply(
      attempts.add({
        exam_id: String(exam_id),
        user_id: String(user_id),
        ...times,
        answers: [],
      }),
    )
  })

  addExamEndpoint<Query>('exam_getExamSnNotPushExercisesList', (query) => {
    const attempt = findAttempt(query)
    const list = unansweredExercises(attempt).map(({ exercises_id }) => ({ exercises_id }))
    return { list, count: list.length, sn_id: attempt.id }
  })

  addExamEndpoint<Query & { exercises_id: string }>('exam_getExamExercises', ({ exercises_id, ...query }) => {
    const attempt = findAttempt(query)
    const list = unansweredExercises(attempt)
      .filter((one) => one.exercises_id === String(exercises_id))
      .map(({ option, ...one }) => ({
        ...one,
        error_analyze: undefined,
        // Only the keys and texts of the options are sent, so that the client can't see which option is correct.
        option: option && JSON.stringify(JSON.parse(option), ['item', 'msg']),
      }))
    return { list, end_time: attempt.end_time }
  })

  addExamEndpoint<Query & { exercises_id: string; answer?: string; file_answer_url?: string }>(
    'exam_pushAnswer',
    (fields) => {
      const { exercises_id, answer = '', file_answer_url = '', ...query } = fields
      const attempt = findAttempt(query)
      if (attempt.full_time) refuse('已经交卷，不能再作答')
      if (timeText() > attempt.end_time) refuse('考试时间已到，不能再作答')
      if (!unansweredExercises(attempt).some((one) => one.exercises_id === String(exercises_id)))
        refuse('本题已经作答')
      attempt.answers.push({ exercises_id: String(exercises_id), answer, file_answer_url })
      return null
    },
  )

  addExamEndpoint<Query>('exam_submitExamSn', (query) => {
    const attempt = findAttempt(query)
    if (attempt.full_time) return null
    const now = timeText()
    attempt.full_time = now < attempt.end_time ? now : attempt.end_time
    if (hasOpenQuestions(attempt)) fileAttemptForMarking(attempt)
    return null
  })

  addExamEndpoint<Query>('examExercises_findUserExamExercisesInfo', ({ user_id, sn_id }) => {
    const attempt = findAttempt({ user_id, sn_id })
    const { score, right_ratio } = attemptScore(attempt)
    const others = attempts.rows.filter(
      (one) => one.exam_id === attempt.exam_id && one.user_id !== attempt.user_id,
    )
    const worse = others.filter((one) => attemptScore(one).score < score)
    return {
      ...{ score, right_ratio, add_time: attempt.created_at, full_time: attempt.full_time },
      other_user_contrast: percentage(worse.length, others.length),
    }
  })

  addExamEndpoint<Query & { show_error?: number; page?: number; limit?: number }>(
    'examExercises_getUserExamExercisesList',
    ({ user_id, sn_id, show_error, ...page }) => {
      const { exam_id, answers } = findAttempt({ user_id, sn_id })
      const rows = getExam(exam_id).exercises.flatMap((one) => {
        const given = answers.find(({ exercises_id }) => exercises_id === one.exercises_id)
        if (!given) return []
        const { answer, file_answer_url } = given
        const right = one.type < 30 ? (isCorrectChoice(one, given) ? 1 : -1) : 0
        return { ...one, user_answer: answer, userExercises: { answer, file_answer_url }, is_right: right }
      })
      return paginateForScript(
        Number(show_error) ? rows.filter(({ is_right }) => is_right === -1) : rows,
        page,
      )
    },
  )

  addExamEndpoint<Query & { page?: number; limit?: number }>('exam_getExamSnList', (query) =>
    paginateForScript([...attemptsOf(query)].reverse().map(toAttemptReply), query),
  )
}
