import { shownShopIds } from '@/api/chosenShop'
import { is } from '@/common/codes'
import { createListMerger, storedDraft, storeDraft, UNPAID_SALES } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { isPaymentPending, saleOrderNumber } from './sale'
import type { Sale } from './sale'

/** Milliseconds after which nobody waits any more for the money of a customer who has left the counter. */
const MAX_WAIT = 600_000

/** Whether to ask if a sale has been paid. */
export const needsPaymentCheck = (sale: Sale): boolean =>
  isPaymentPending(sale) && sale.stage !== 'asking' && (!sale.isLeft || Date.now() - sale.time < MAX_WAIT)

const currentUserId = () => getLoginAccessToken()?.user_id

/** By shop: in another one they aren't there. */
const storedSalesByShop = () => storedDraft(currentUserId(), UNPAID_SALES) as Record<string, Sale[]>

const storeSales = (sales: readonly Sale[]) =>
  storeDraft(currentUserId(), UNPAID_SALES, { ...storedSalesByShop(), [shownShopIds()]: sales })

/**
 * Keeps what a counter has ordered and not paid: phones end the app while the customer looks for his own. Another one may
 * wait for money, too, in another tab of the browser or on a page below.
 */
export function createSalesStorage(): (sales: readonly Sale[]) => void {
  const join = createListMerger<Sale>()
  return (sales) => {
    const others = (storedSalesByShop()[shownShopIds()] ?? []).filter((sale) => resumableSales([sale]).length)
    storeSales(join(others, sales).filter((sale) => sale.held || isPaymentPending(sale)))
  }
}

/** Whoever has learnt of a payment need not be a counter. */
export const removeStoredSale = (outTradeNo: string) =>
  storeSales(
    (storedSalesByShop()[shownShopIds()] ?? []).filter((sale) => !is(saleOrderNumber(sale), outTradeNo)),
  )

const resumableSales = (sales: readonly Sale[] = []): Sale[] =>
  sales
    .map((sale) => ({
      ...sale,
      stage: sale.stage === 'asking' ? ('unsure' as const) : sale.stage,
      isLeft: sale.isLeft || !(sale.held || sale.isScanned),
    }))
    .filter((sale) => sale.held || needsPaymentCheck(sale))

/** The sales that the counter goes on with. What was typed for the others is gone. */
export const storedUnfinishedSales = (): Sale[] => resumableSales(storedSalesByShop()[shownShopIds()])

/** Whether any of the user's shops still waits for money. */
export const isAnyStoredSaleAwaitingPayment = (): boolean =>
  Object.values(storedSalesByShop()).some((sales) => resumableSales(sales).length > 0)
