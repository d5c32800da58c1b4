import { scriptRequest } from '@/api/clients/signed'
import { isSuccess } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { appointMethodNames as names } from '@/areas/appointments/api/methods'
import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { BusinessCard, CardGoods, ShownCard } from '../records/card'

const createCardRequest =
  ({ writes }: { writes: boolean }) =>
  <Data = unknown>(method: string, fields: object): Promise<ScriptReply<Data>> =>
    scriptRequest<Data>(method, { ...fields }, { httpMethod: 'POST', route: '/php/router/rest', writes })
const readRequest = createCardRequest({ writes: false })
const changeRequest = createCardRequest({ writes: true })

/** Loads a page of a shop's public business cards. */
export const cardList = (
  page: number,
  shop_id: string,
): Promise<ScriptReply<{ list?: BusinessCard[] | null; count?: Code | null } | null>> =>
  readRequest(names.cardList, {
    page,
    limit: 10,
    if_show: 1,
    status: 1,
    shop_id,
    user_id: '',
  })

/** Loads a business card by its `id`, or by the `user_id` of its owner. */
export const showCardDetail = (fields: {
  shop_id: string
  id?: string
  user_id?: string
}): Promise<ScriptReply<(Omit<ShownCard, 'info'> & { info?: BusinessCard | null }) | null>> =>
  readRequest(names.showCardDetail, fields)

/** If true, the back end refused to return a card, usually because the user has none. A missing response isn't a refusal. */
export const isCardRefused = ({ code }: ScriptReply): boolean => !isEmpty(code) && !isSuccess({ code })

export interface CardReference {
  shop_id: string
  card_id: string
  user_id?: string
}

/** Number of likes that one user gave a card: 0 or 1. */
export interface LikesOfOneUser {
  count?: Code | null
}

/** Loads the number of likes (0 or 1) that the user with this `user_id` has given the card. */
export const getLikeCount = (
  cardAndLiker: CardReference & { user_id: string },
): Promise<ScriptReply<LikesOfOneUser | null>> =>
  readRequest(names.getLikeCount, { type: '1', ...cardAndLiker })

export const getLikeList = (
  fields: CardReference,
): Promise<ScriptReply<{ list?: { avatar?: string | null }[] | null } | null>> =>
  readRequest(names.getLikeList, {
    type: '1',
    ...fields,
  })

/** A user's like of a business card. A like can't be withdrawn. */
export interface NewCardLike extends CardReference {
  avatar: string
  user_name: string
}

export const changeCardAllCount = (newLike: NewCardLike): Promise<ScriptReply<unknown>> =>
  changeRequest(names.changeCardAllCount, { type: '1', ...newLike })

/** Saves a business card, or adds one if `id` is missing. `owner: 1` marks a card without a shop. */
export const editCard = (
  fields: BusinessCard & { shop_id: string; owner?: 1 },
): Promise<ScriptReply<{ id?: string | null } | null>> => changeRequest(names.editCard, fields)

export const cardGoodsList = (fields: CardReference): Promise<ScriptReply<CardGoods[] | null>> =>
  readRequest(names.cardGoodsList, fields)

/** Recommends goods on a business card (`action` "1"), or stops recommending them ("-1"). */
export const saveGoodsToCard = ({
  goods,
  ...fields
}: CardReference & { goods: CardGoods & { action: '1' | '-1' } }): Promise<ScriptReply<unknown>> =>
  changeRequest(names.saveGoodsToCard, { ...fields, goods_list: JSON.stringify(goods) })
