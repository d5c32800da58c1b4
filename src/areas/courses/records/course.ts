import type { Code } from '@/common/codes'

/** 1: text and pictures, 2: audio, 3: video, 4: live stream. */
export type MediumType = 1 | 2 | 3 | 4

export interface Courseware {
  name: string
  url: string
}

/** Content of a course, or of a lesson in a series. */
export interface LessonMedium {
  exh_type?: Code | null
  video_url?: string | null
  audio_url?: string | null
  /** Address to which the teacher sends the live stream. */
  zhibo_url?: string | null
  /** Article with text and pictures, as HTML. */
  info?: string | null
  /** Minutes that learners can try before they enrol. */
  free_time?: Code | null
}

/** A single online course, a series of online lessons, or an offline course at a school. */
export interface Course extends LessonMedium {
  id: string
  name: string
  /** Addresses of the cover pictures, separated by commas. */
  image_list?: string | null
  cate_id?: Code | null
  cate_name?: string | null
  subject_id?: Code | null
  teacher_id?: Code | null
  teacherInfo?: { id: string; name: string; image_url?: string | null; introduce?: string | null } | null
  general?: string | null
  price?: Code | null
  mark_price?: Code | null
  /** Credits that a learner earns with the course. */
  give_grade?: Code | null
  label_list?: Courseware[] | null
  /** Number that is added to the real sales when they are displayed. */
  virtual_num?: Code | null
  /** Position in lists, 0 to 255. Lower numbers come first. */
  sort_val?: Code | null
  /** Id of the goods through which customers buy the course in the mall. */
  merchant_id?: string | null
  commisson_base_amount?: Code | null
  distri_rule_id?: Code | null
  /** Review status. 1: approved, -1: in review, -2: rejected. */
  status?: Code | null
  /** 1: on the shelf, -1: off the shelf. */
  if_show?: Code | null
  /** 1: series, -1: single online course, 0: offline course. */
  if_more?: Code | null
  /** Number of buyers, displayed in the shop's lists. */
  payCount?: Code | null
  /** Number of enrolled learners, displayed to learners. */
  sellCount?: Code | null

  /** Only for offline courses. 1: students are grouped into classes, 4: students aren't grouped. */
  lesson_type?: Code | null
  /** Only for offline courses. 1: in person, 2: online with a teacher. */
  usage_type?: Code | null
  /** Id of the school at which the course is taught. Missing if learners can choose the school. */
  school_id?: Code | null
  /** Id of the fee package. */
  rates_id?: Code | null

  /** Duration, e.g. "01:30:00". */
  lesson_time?: string | null
  childLessonList?: SeriesLesson[] | null
}

export interface SeriesLesson extends LessonMedium {
  id: string
  master_lesson_id?: string
  name: string
  image_list?: string | null
  /** Duration, e.g. "01:30:00". Some back ends return seconds. */
  lesson_time?: Code | null
  /** Address of a document that belongs to the lesson. */
  resource_url?: string | null
}

/** Subject of a course or an exam, e.g. art. */
export interface CourseSubject {
  id: string
  cate_name: string
}

export interface CourseCategory {
  id: string
  cate_name: string
  image_url?: string | null
  usableChildList?: CourseCategory[] | null
}

export const courseCovers = ({ image_list }: Pick<Partial<Course>, 'image_list'>): string[] =>
  (image_list ?? '').split(',').filter(Boolean)

/** Texts about the platform's review, by the course's `status`. Approved courses don't need a text. */
export const reviewTexts = { [-1]: '已提交审核，通过后可上架', [-2]: '审核驳回' }

/** Whether learners can enrol without paying. An empty price counts as free, a missing price doesn't. */
export const isFreeCourse = ({ price }: Pick<Course, 'price'>): boolean => Number(price) === 0
