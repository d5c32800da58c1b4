import { keepForShop, keptForShop } from '@/store/records'
import { mayBePaid } from './sale'
import type { Sale } from './sale'

const memory = 'counterPayment'

/** Milliseconds after which nobody waits any more for the money of a customer who has left the counter. */
const PATIENCE = 600_000

/** Whether to ask if a sale has been paid. */
export const isAwaited = (sale: Sale) =>
  mayBePaid(sale) && sale.stage !== 'asking' && (!sale.isLeft || Date.now() - sale.time < PATIENCE)

/** Keeps what has been ordered and not paid: phones end the app while the customer looks for his own. */
export const keepSales = (sales: readonly Sale[]) =>
  keepForShop(memory, { sales: sales.filter((sale) => sale.held || mayBePaid(sale)) })

/** The sales that the counter goes on with. What was typed for the others is gone. */
export const keptSales = (): Sale[] =>
  (keptForShop<{ sales: Sale[] }>(memory).sales ?? [])
    .map((sale) => ({
      ...sale,
      stage: sale.stage === 'asking' ? ('unsure' as const) : sale.stage,
      isLeft: sale.isLeft || !(sale.held || sale.isScanned),
    }))
    .filter((sale) => sale.held || isAwaited(sale))
