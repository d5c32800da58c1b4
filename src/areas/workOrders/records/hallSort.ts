/*
 * Ties the ids of the menu options to the sort fields of an order list request: both menus take
 * their labels from `hallSorts`, so a chosen id leads back to its fields there.
 */
import type { WorkOrderFilter } from '../api/workOrders'

type Sort = Pick<WorkOrderFilter, 'orderBy' | 'orderSort'>

/** Sort orders for the job hall (list of open orders). */
export const hallSorts: Record<number, Sort & { label: string }> = {
  1: { label: '默认排序' },
  2: { label: '时间升序', orderBy: 'create_time', orderSort: 'asc' },
  3: { label: '时间降序', orderBy: 'create_time', orderSort: 'desc' },
  4: { label: '金额升序', orderBy: 'total_amount', orderSort: 'asc' },
  5: { label: '金额降序', orderBy: 'total_amount', orderSort: 'desc' },
}

/**
 * Each id needs an entry in `hallSorts`, otherwise reading `label` throws while the module loads.
 */
const sortMenu = (name: string, values: readonly number[]) => ({
  name,
  options: values.map((id) => ({ id, name: hallSorts[id]!.label })),
})

/**
 * Id 1 is in both menus and has no sort fields.
 */
export const sortMenus = [sortMenu('发布时间', [1, 2, 3]), sortMenu('金额', [1, 4, 5])]
