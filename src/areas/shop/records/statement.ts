import { describeSale } from '@/areas/orders/records/orderInfo'
import type { OrderStatement } from '../api/statements'

interface State {
  label: string
  /** "yours": the shop has to act next, "over": the shop has nothing to do. */
  turn: 'yours' | 'over'
}

/** Status labels of settlement statements by `applyStatus`. */
export const statementStates: Partial<Record<string, State>> = {
  0: { label: '待审核', turn: 'over' },
  1: { label: '待复核', turn: 'over' },
  2: { label: '待对账', turn: 'yours' },
  3: { label: '待发放', turn: 'over' },
  4: { label: '已发放', turn: 'over' },
}

/** Returns the description of a statement that is shown below the title of its form. */
export const describeStatement = ({ name, totalAmount }: OrderStatement): string =>
  describeSale(name, '', totalAmount)
