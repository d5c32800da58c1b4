/*
 * Defines sample exams, generates attempts at them for each user and checks the answers to choice
 * questions. Exercises and exams are created once when the module loads, and attempts refer to
 * them by id. The correct options are stored as JSON in the exercise itself. The same helper reads
 * them to generate right answers and to check given ones, so both use one answer format.
 */
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  timeText,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { subjects } from './school.samples.ts'

/** Names of the exercise types. 1: single choice, 2: multiple choice, 31: text, 32: text with pictures, 33: voice, 34: video. */
const kinds: Record<number, string> = {
  1: '单选题',
  2: '多选题',
  31: '问答题',
  32: '图文题',
  33: '语音题',
  34: '视频题',
}

const exerciseId = sampleIdGenerator('exercise')
/**
 * `more` is spread last so that it can replace the empty defaults. Exercises without options keep
 * `option` empty, which correctOptionKeys accepts.
 */
const sampleExercise = (
  type: number,
  title: string,
  more: { exercises_image?: string; error_analyze?: string },
) => ({
  exercises_id: exerciseId(),
  title,
  type,
  type_txt: kinds[type]!,
  option: '',
  exercises_image: '',
  error_analyze: '',
  ...more,
})
type SampleExercise = ReturnType<typeof sampleExercise>

/** Creates a choice exercise. Correct options begin with "*". */
const sampleChoiceExercise = (
  title: string,
  options: string[],
  error_analyze = '',
  exercises_image = '',
) => ({
  ...sampleExercise(options.filter((one) => one.startsWith('*')).length > 1 ? 2 : 1, title, {
    error_analyze,
    exercises_image,
  }),
  option: JSON.stringify(
    options.map((text, at) => ({
      item: 'ABCDEF'[at],
      msg: text.replace('*', ''),
      is_right: text.startsWith('*') ? 1 : -1,
    })),
  ),
})

/**
 * Contains each exercise type once. The number of asterisks sets the type of a choice exercise:
 * the second question marks three options and so becomes multiple choice with the answer "A,B,D".
 * An exercise can have at most six options, as the letters end at F.
 */
const art = [
  sampleChoiceExercise(
    '下面哪一组是三原色？',
    ['*红、黄、蓝', '红、绿、紫', '橙、绿、紫', '黑、白、灰'],
    '颜料的三原色是红、黄、蓝，其他颜色由它们调配而来。',
    samplePicturePath('palette'),
  ),
  sampleChoiceExercise(
    '第一次上课前，教师需要准备什么？',
    ['*本节课的教案', '*学员名单与过敏史', '家长的付款记录', '*足够的画材和围裙'],
    '付款由前台负责，教师不需要查看。',
  ),
  sampleExercise(31, '一位学员把颜料弄到了同伴的衣服上，你会怎么处理？', {
    error_analyze: '先安抚两位学员，再清理衣物，课后当面告诉双方家长。',
  }),
  sampleExercise(32, '请画一幅示范作品，拍照上传，并写下三句讲解词。', {}),
  sampleExercise(33, '请用一分钟向家长介绍你的课程。', {}),
  sampleExercise(34, '请录一段五分钟以内的试讲视频。', {}),
]
const brushes = [
  sampleChoiceExercise(
    '“永字八法”中的“侧”指的是哪一种笔画？',
    ['横', '*点', '撇', '捺'],
    '侧为点，勒为横，努为竖。',
  ),
]
const yoga = [
  sampleChoiceExercise(
    '学员课中感到头晕，应当怎样做？',
    ['继续完成动作', '*停止练习，坐下休息'],
    '安全永远先于动作完成度。',
  ),
  sampleChoiceExercise(
    '哪些人不适合倒立体式？',
    ['*高血压患者', '*孕妇', '初学者', '*颈椎受伤者'],
    '初学者可以在辅助下练习。',
  ),
]
/**
 * The unfinished sample attempt answers the first two of these, so both should stay choice
 * questions if it is to contain choices only.
 */
const service = [
  sampleChoiceExercise(
    '顾客进店后，多久之内要主动问候？',
    ['*一分钟', '十分钟', '等顾客开口'],
    '一分钟内问候，让顾客感到被看见。',
  ),
  sampleChoiceExercise('护肤项目开始前，必须确认哪些信息？', ['*过敏史', '*近期用药', '收入状况']),
  sampleChoiceExercise(
    '顾客要求退款，第一步应当做什么？',
    ['拒绝', '*倾听并记录原因', '直接退款'],
    '先弄清原因，再按店内流程处理。',
  ),
  sampleExercise(31, '请写出你所在门店最常见的三个投诉，以及各自的解决办法。', {}),
  sampleChoiceExercise('哪一项不能向顾客承诺？', ['*保证治愈', '按时服务', '可以改约']),
]
const quick = [
  sampleChoiceExercise('今天最先要核对的是什么？', ['*预约表', '天气预报']),
  sampleChoiceExercise('收银台的备用金由谁清点？', ['*当班店员', '第一位顾客']),
  sampleChoiceExercise('哪些区域需要每天消毒？', ['*门把手', '*操作台', '仓库屋顶']),
]

const examId = sampleIdGenerator('exam')
/**
 * `exam_time` is in seconds and `max_num` is the number of attempts allowed. The points in
 * `integral` grow with the exam: six exercises give 8.
 */
const sampleExam = (
  name: string,
  subject: number,
  exercises: SampleExercise[],
  limits: { exam_time: number; max_num: number; auto_submit: number },
) => ({
  id: examId(),
  name,
  subject_id: subjects[subject]!.id,
  type: 10,
  min_score: 60,
  score: 100,
  integral: 2 + exercises.length,
  exercises,
  ...limits,
})

/**
 * sampleExamAttempts picks exams by position, so their order matters. The limits matter as well:
 * the third exam allows two attempts, exactly as many as each user gets, while the first allows 20
 * and leaves room after 13.
 */
export const sampleExams = [
  sampleExam('少儿美术教师上岗考试', 0, art, { exam_time: 1800, max_num: 20, auto_submit: 3 }),
  sampleExam('书法入门小测', 1, brushes, { exam_time: 600, max_num: 3, auto_submit: 0 }),
  sampleExam('瑜伽馆安全规范', 2, yoga, { exam_time: 900, max_num: 2, auto_submit: 1 }),
  sampleExam('美容护理门店服务规范与投诉处理综合考核（2026 年修订版）', 3, service, {
    ...{ exam_time: 7200, max_num: 1, auto_submit: 2 },
  }),
  sampleExam('每日开店快问快答', 4, quick, { exam_time: 60, max_num: 99, auto_submit: 1 }),
]
type SampleExam = (typeof sampleExams)[number]

/**
 * For a choice question, `answer` holds the option letters joined by commas. `file_answer_url` can
 * hold several addresses, also joined by commas, or be empty.
 */
export interface ExamAnswer {
  exercises_id: string
  answer: string
  file_answer_url: string
}

export interface ExamAttempt {
  id: string
  createTime?: string
  exam_id: string
  user_id: string
  created_at: string
  /**
   * Deadline: the start plus the exam's time limit, whether or not the attempt was submitted
   * earlier.
   */
  end_time: string
  /** Time of submission. Empty until the attempt is submitted. */
  full_time: string
  /**
   * Can be shorter than the exam's list of exercises while the attempt is unfinished, so match
   * answers by `exercises_id` and not by position.
   */
  answers: ExamAnswer[]
  /** Whether a teacher accepted the answers to questions without options. Missing until the teacher has marked the attempt. */
  isGood?: boolean
}

/**
 * Returns the letters in the order of the options, e.g. "A,B,D", or empty text if there are no
 * options. isCorrectChoice compares whole strings, so "B,A" doesn't count as "A,B".
 */
const correctOptionKeys = ({ option }: SampleExercise) =>
  (JSON.parse(option || '[]') as { item: string; is_right: number }[])
    .filter(({ is_right }) => is_right === 1)
    .map(({ item }) => item)
    .join()

/**
 * Keyed by exercise type. The choice types 1 and 2 must stay absent, because sampleAnswers
 * generates a choice only where it finds no entry here.
 */
const sampleOpenAnswers: Record<number, Omit<ExamAnswer, 'exercises_id'>> = {
  31: { answer: '先安抚两位学员，课后向家长说明。', file_answer_url: '' },
  32: {
    answer: '先画大形，再上底色，最后点高光。',
    file_answer_url: [samplePicturePath('apple'), samplePicturePath('grapes')].join(),
  },
  33: { answer: '', file_answer_url: '/sandbox/sounds/progress.mp3' },
  34: { answer: '', file_answer_url: samplePicturePath('lesson').replace('svg', 'webm') },
}

/** Returns sample answers to the first `count` exercises of an exam. A few of the choices are wrong. */
const sampleAnswers = ({ exercises }: SampleExam, count: number, seed: number): ExamAnswer[] =>
  exercises.slice(0, count).map((one, at) => ({
    exercises_id: one.exercises_id,
    ...(sampleOpenAnswers[one.type] ?? {
      answer: pseudoRandom(seed + at, 5) ? correctOptionKeys(one) : 'C',
      file_answer_url: '',
    }),
  }))

/**
 * Returns sample attempts at three exams for each user. The first exam has more attempts than fit on a page, the second one has
 * no attempts left, and the third one is unfinished.
 */
export function sampleExamAttempts({ users }: Store): ExamAttempt[] {
  const id = sampleIdGenerator('examsn')
  // The empty place skips the second exam, for which no attempts are generated.
  const [art, , yoga, service] = sampleExams as [SampleExam, SampleExam, SampleExam, SampleExam]
  // The part that finished and unfinished attempts share. Callers add `full_time` and `answers`.
  const begun = (exam: SampleExam, user_id: string, start: number) => ({
    id: id(),
    exam_id: exam.id,
    user_id,
    created_at: timeText(start),
    end_time: timeText(start + 1000 * exam.exam_time),
  })
  const past = (exam: SampleExam, user_id: string, days: number, seed: number): ExamAttempt => {
    // With "T" in place of the space, the text has the ISO form that Date.parse is guaranteed to
    // read.
    const start = Date.parse(timeDaysAgo(days, pseudoRandom(seed, 100) / 130).replace(' ', 'T'))
    // Submission falls at least 120 seconds after the start and before the deadline: with a limit
    // of 900 seconds, after 890 at the latest. This needs an exam of more than 130 seconds, so the
    // last sample exam with its 60 wouldn't fit.
    const full_time = timeText(start + 1000 * (120 + pseudoRandom(seed, exam.exam_time - 130)))
    const answers = sampleAnswers(exam, exam.exercises.length, seed)
    return { ...begun(exam, user_id, start), full_time, answers, isGood: true }
  }
  // The attempts at the first exam run from 40 days ago to 4 days ago in steps of three. The
  // unfinished one began ten minutes before the samples are created and has a limit of two hours,
  // so it can still be continued.
  return users.rows.flatMap((user, n) => [
    ...Array.from({ length: 13 }, (_, at) => past(art, user.id, 40 - 3 * at, n + at)),
    ...[9, 5].map((days) => past(yoga, user.id, days, pickCyclic([4, 9, 14], n + days))),
    {
      ...begun(service, user.id, Date.now() - 600_000),
      ...{ full_time: '', answers: sampleAnswers(service, 2, n) },
    },
  ])
}

/** Whether the answer to a choice question is correct. Always false for questions without options, which a teacher marks. */
export const isCorrectChoice = (exercise: SampleExercise, { answer }: Pick<ExamAnswer, 'answer'>): boolean =>
  exercise.type < 30 && answer === correctOptionKeys(exercise)
