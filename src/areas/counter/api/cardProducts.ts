import { shownShopId } from '@/api/chosenShop'
import { distributionRequest } from '@/api/clients/distribution'
import type { DistributionReply } from '@/api/clients/distribution'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { CardProduct, CardType } from '../records/memberCard'
import type { RisType } from '../records/rights'

export const getCardList = (
  params: Page & { name?: string; cardType: CardType },
): Promise<ReplyEnvelope<PagedReply<CardProduct>>> =>
  restRequest({ url: '/mall/rechargecard/page', params, shop: shownShopId })

export const getObj = (cardProductId: string): Promise<ReplyEnvelope<CardProduct | null>> =>
  restRequest({ url: path`/mall/rechargecard/${cardProductId}` })

export const addCard = (card: Omit<CardProduct, 'id'>): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/rechargecard/', method: 'POST', data: card })

/** Saves a changed card product. The back end ignores changes of the type, the scope and the bonus amount. */
export const editCard = (card: CardProduct): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/rechargecard/', method: 'PUT', data: card })

/** Makes a card product void, together with all cards of this product that customers already have. */
export const destroyCard = (cardProductId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/rechargecard/destroy/${cardProductId}`, method: 'PUT', data: null })

/** Gives a customer a card without payment. */
export const grantRechargecard = (data: {
  cardId: string
  shopId?: string
  userId: string
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/rechargecard/user', method: 'POST', data })

/** Type of benefit that a card or member level can contain, e.g. coupons. The id is needed to save benefits of this type. */
export interface RightsDefinition {
  id: string
  type: RisType
}

export const getequityList = (params: Page): Promise<ReplyEnvelope<PagedReply<RightsDefinition>>> =>
  restRequest({ url: '/mall/rightsinterests/page', params })

export interface CommissionRule {
  rid: string
  name: string
}

export const getDistribution = (): Promise<DistributionReply<CommissionRule[] | null>> =>
  distributionRequest('/dis/admin/rule/rules')
