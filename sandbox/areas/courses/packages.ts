/*
 * Lists the stored fee packages in reverse row order and adds new ones after checking the request.
 * The user, the package and every spec are checked before the single add, so a refused request
 * stores nothing. Amounts may arrive as text and are stored as numbers.
 */
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Lesson } from './lessons.samples.ts'
import { allCategories, schools, subjects } from './school.samples.ts'
import { listed } from './views.ts'

interface Spec {
  menu_name_child: string
  price: number | string
  class_hours: number | string
  reduce_class_type: number | string
}

interface Rates {
  menu_name: string
  take_type: number
  status: number
  list: Spec[]
}

/**
 * The empty string is ruled out separately because Number('') is 0 and would pass as a price. Text
 * such as "abc" becomes NaN, which fails the comparison, while 0 is a valid amount.
 */
const isAmount = (value: unknown) => value !== '' && Number(value) >= 0

/** What offline courses cost, and the courses themselves. */
export const packages: Part = (api, { feePackages, lessons, teachers, users }) => {
  api.script('education.rates_index', ({ fields }) => listed([...feePackages.rows].reverse(), fields))

  api.script<Partial<Rates> & { user_id?: string }>('education.rates_editRates', ({ fields }) => {
    const { menu_name, take_type, status, list, user_id } = fields
    if (!users.rows.some(({ id }) => id === user_id)) refuse('用户不存在')
    if (!menu_name || !list?.length || ![1, 2, 3].includes(Number(take_type))) refuse('套餐信息不完整')
    // Copies four known fields of each spec, so that extra fields in the request don't reach the
    // table.
    const specs = list!.map((spec) => {
      const { menu_name_child, price, class_hours, reduce_class_type } = spec
      if (!menu_name_child || ![1, 2].includes(Number(reduce_class_type))) refuse('套餐规格不完整')
      if (!isAmount(price) || !isAmount(class_hours)) refuse('套餐规格的金额或课时数有误')
      return {
        menu_name_child,
        price: Number(price),
        class_hours: Number(class_hours),
        reduce_class_type: Number(reduce_class_type),
      }
    })
    feePackages.add({ menu_name, take_type: Number(take_type), status, list: specs })
  })

  const schoolOf = (account: unknown) => teachers.rows.find(({ b_user_id }) => b_user_id === account)?.school_id
}
