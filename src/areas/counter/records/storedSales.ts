import { shownShopIds } from '@/api/chosenShop'
import { is } from '@/common/codes'
import { createListMerger, storedDraft, storeDraft, UNPAID_SALES } from '@/store/drafts'
import { getLoginAccessToken } from '@/store/service'
import { isPaymentPending, saleOrderNumber } from './sale'
import type { Sale } from './sale'

/** Milliseconds after which the payment of an earlier customer is no longer checked. */
const MAX_WAIT = 600_000

/** Whether to check regularly if the sale has been paid. */
export const needsPaymentCheck = (sale: Sale): boolean =>
  isPaymentPending(sale) && sale.stage !== 'asking' && (!sale.isLeft || Date.now() - sale.time < MAX_WAIT)

const currentUserId = () => getLoginAccessToken()?.user_id

const storedSalesByShop = () => storedDraft(currentUserId(), UNPAID_SALES) as Record<string, Sale[]>

const storeSales = (sales: readonly Sale[]) =>
  storeDraft(currentUserId(), UNPAID_SALES, { ...storedSalesByShop(), [shownShopIds()]: sales })

/**
 * Returns a function that stores the counter's unpaid sales, because phones may end the app in the background. If the counter is
 * also open in another browser tab, the sales stored there are kept.
 */
export function createSalesStorage(): (sales: readonly Sale[]) => void {
  const join = createListMerger<Sale>()
  return (sales) => {
    const others = (storedSalesByShop()[shownShopIds()] ?? []).filter((sale) => resumableSales([sale]).length)
    storeSales(join(others, sales).filter((sale) => sale.held || isPaymentPending(sale)))
  }
}

/** Removes a paid sale from the storage. Also called by pages other than the counter. */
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

/** Returns the stored sales that a reopened counter page continues with. */
export const storedUnfinishedSales = (): Sale[] => resumableSales(storedSalesByShop()[shownShopIds()])

/** Whether any of the user's shops still waits for a payment. */
export const isAnyStoredSaleAwaitingPayment = (): boolean =>
  Object.values(storedSalesByShop()).some((sales) => resumableSales(sales).length > 0)
