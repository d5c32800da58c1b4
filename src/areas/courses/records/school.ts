import type { Code } from '@/common/codes'

export interface School {
  id: string
  name: string
}

export interface FeeSpec {
  menu_name_child: string
  /** Price for all class hours together. */
  price: Code
  class_hours: Code
  /** 1: attended lessons use up class hours, 2: lessons are unlimited. */
  reduce_class_type: Code
}

/** Prices at which an offline course can be bought. */
export interface CourseFeePackage {
  id: string
  menu_name: string
  /** Billing type. 1: by class hours, 2: by term, 3: by time. */
  take_type: Code
  list?: FeeSpec[] | null
}
