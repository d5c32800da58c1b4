import type { Code } from '@/common/codes'

export interface School {
  id: string
  name: string
}

export interface FeeSpec {
  menu_name_child: string
  /** Of the whole specification. */
  price: Code
  class_hours: Code
  /** 1 attendance takes hours off, 2 nothing does. */
  reduce_class_type: Code
}

/** What an offline course costs. */
export interface CourseFeePackage {
  id: string
  menu_name: string
  /** 1 by class hours, 2 by term, 3 by time. */
  take_type: Code
  list?: FeeSpec[] | null
}
