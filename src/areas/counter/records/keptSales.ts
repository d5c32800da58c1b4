import { shownShopIds } from '@/api/chosenShop'
import { is } from '@/common/codes'
import { createKeeping, draftOf, keepDraft, UNPAID } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { mayBePaid, numberOf } from './sale'
import type { Sale } from './sale'

/** Milliseconds after which nobody waits any more for the money of a customer who has left the counter. */
const PATIENCE = 600_000

/** Whether to ask if a sale has been paid. */
export const isAwaited = (sale: Sale) =>
  mayBePaid(sale) && sale.stage !== 'asking' && (!sale.isLeft || Date.now() - sale.time < PATIENCE)

const user = () => getLoginAccessToken()?.user_id

/** By shop: in another one they aren't there. */
const kept = () => draftOf(user(), UNPAID) as Record<string, Sale[]>

const keepSales = (sales: readonly Sale[]) =>
  keepDraft(user(), UNPAID, { ...kept(), [shownShopIds()]: sales })

/**
 * Keeps what a counter has ordered and not paid: phones end the app while the customer looks for his own. Another one may
 * wait for money, too, in another tab of the browser or on a page below.
 */
export function createSalesKeeper(): (sales: readonly Sale[]) => void {
  const join = createKeeping<Sale>()
  return (sales) => {
    const others = (kept()[shownShopIds()] ?? []).filter((sale) => toGoOn([sale]).length)
    keepSales(join(others, sales).filter((sale) => sale.held || mayBePaid(sale)))
  }
}

/** Whoever has learnt of a payment need not be a counter. */
export const forgetPaid = (outTradeNo: string) =>
  keepSales((kept()[shownShopIds()] ?? []).filter((sale) => !is(numberOf(sale), outTradeNo)))

const toGoOn = (sales: readonly Sale[] = []): Sale[] =>
  sales
    .map((sale) => ({
      ...sale,
      stage: sale.stage === 'asking' ? ('unsure' as const) : sale.stage,
      isLeft: sale.isLeft || !(sale.held || sale.isScanned),
    }))
    .filter((sale) => sale.held || isAwaited(sale))

/** The sales that the counter goes on with. What was typed for the others is gone. */
export const keptSales = (): Sale[] => toGoOn(kept()[shownShopIds()])

/** Whether any of the user's shops still waits for money. */
export const hasUnpaid = (): boolean => Object.values(kept()).some((sales) => toGoOn(sales).length > 0)
