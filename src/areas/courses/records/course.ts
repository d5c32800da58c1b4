import type { Code } from '@/common/codes'

/** 1 pictures and text, 2 audio, 3 video, 4 live. */
export type MediumType = 1 | 2 | 3 | 4

export interface Courseware {
  name: string
  url: string
}

/** The medium of a course, or of a lesson of a series. */
export interface LessonMedium {
  exh_type?: Code | null
  video_url?: string | null
  audio_url?: string | null
  /** Where a live broadcast is sent to. */
  zhibo_url?: string | null
  /** The page of pictures and text, as HTML. */
  info?: string | null
  /** Minutes that can be tried before one enrols. */
  free_time?: Code | null
}

/** A course: online as a single one or a series, or offline at a school. */
export interface Course extends LessonMedium {
  id: string
  name: string
  /** Addresses of the covers, joined by ",". */
  image_list?: string | null
  cate_id?: Code | null
  cate_name?: string | null
  subject_id?: Code | null
  teacher_id?: Code | null
  teacherInfo?: { id: string; name: string; image_url?: string | null; introduce?: string | null } | null
  general?: string | null
  price?: Code | null
  mark_price?: Code | null
  /** What one earns by taking it. */
  give_grade?: Code | null
  label_list?: Courseware[] | null
  /** Sales that are shown beside the real ones. */
  virtual_num?: Code | null
  /** 0 to 255, the smaller ones first. */
  sort_val?: Code | null
  /** The goods as which the mall sells it. */
  merchant_id?: string | null
  commisson_base_amount?: Code | null
  distri_rule_id?: Code | null
  /** 1 approved, -1 in review, -2 rejected. */
  status?: Code | null
  /** 1 on the shelf, -1 off it. */
  if_show?: Code | null
  /** 1 a series, -1 a single course. */
  if_more?: Code | null
  /** How many have bought it, in the shop's lists. */
  payCount?: Code | null
  /** How many have enrolled, for learners. */
  sellCount?: Code | null

  /** Offline: 1 with classes, 4 without. */
  lesson_type?: Code | null
  /** Offline: 1 in person, 2 online with a teacher. */
  usage_type?: Code | null
  /** None for a course of the platform: learners choose the school. */
  school_id?: Code | null
  /** The fee package. */
  rates_id?: Code | null

  /** As in "01:30:00". */
  lesson_time?: string | null
  childLessonList?: SeriesLesson[] | null
}

/** A lesson of a series. */
export interface SeriesLesson extends LessonMedium {
  id: string
  master_lesson_id?: string
  name: string
  image_list?: string | null
  /** As in "01:30:00"; some back ends give seconds. */
  lesson_time?: Code | null
  /** One file that goes with it. */
  resource_url?: string | null
}

/** What a course or an exam teaches or asks about, such as art. */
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

/** By `status`: what its school reads of a course. Of those that the platform has let through nothing need be said. */
export const reviewTexts = { [-1]: '已提交审核，通过后可上架', [-2]: '审核驳回' }

/** Whether learners can enrol without paying. An empty price is none; where there is no such field, nobody knows. */
export const isFreeCourse = ({ price }: Pick<Course, 'price'>): boolean => Number(price) === 0
