import { shownShopId } from '@/api/chosenShop'
import { distributionRequest } from '@/api/clients/distribution'
import type { DistributionReply } from '@/api/clients/distribution'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import type { CardOption, CardType } from '../records/memberCard'
import type { RisType } from '../records/rights'

export const getCardList = (
  params: Page & { name?: string; cardType: CardType },
): Promise<ReplyEnvelope<PagedReply<CardOption>>> =>
  restRequest({ url: '/mall/rechargecard/page', params, shop: shownShopId })

export const getObj = (cardProductId: string): Promise<ReplyEnvelope<CardOption | null>> =>
  restRequest({ url: path`/mall/rechargecard/${cardProductId}` })

export const addCard = (card: Omit<CardOption, 'id'>): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/rechargecard/', method: 'POST', data: card })

/** The kind, the scope and the bonus amount stay as they were created. */
export const editCard = (card: CardOption): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/rechargecard/', method: 'PUT', data: card })

/** Makes it void, and with it the cards that customers hold. */
export const destroyCard = (cardProductId: string): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: path`/mall/rechargecard/destroy/${cardProductId}`, method: 'PUT', data: null })

/** Gives a customer a new card. */
export const grantRechargecard = (data: {
  cardId: string
  shopId?: string
  userId: string
}): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/rechargecard/user', method: 'POST', data })

/** What the right groups of cards and member levels are stored under. */
export interface RightsDefinition {
  id: string
  type: RisType
}

export const getequityList = (params: Page): Promise<ReplyEnvelope<PagedReply<RightsDefinition>>> =>
  restRequest({ url: '/mall/rightsinterests/page', params })

/** How commissions are shared. */
export interface DistributionRule {
  rid: string
  name: string
}

export const getDistribution = (): Promise<DistributionReply<DistributionRule[] | null>> =>
  distributionRequest('/dis/admin/rule/rules')
