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

/** The cards of a shop that are shown to everybody. */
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

/** One card by its `id`, or that of a user. */
export const showCardDetail = (fields: {
  shop_id: string
  id?: string
  user_id?: string
}): Promise<ScriptReply<(Omit<ShownCard, 'info'> & { info?: BusinessCard | null }) | null>> =>
  readRequest(names.showCardDetail, fields)

/** Whoever has made no card is refused one. What is no reply says nothing. */
export const isCardRefused = ({ code }: ScriptReply): boolean => !isEmpty(code) && !isSuccess({ code })

export interface CardReference {
  shop_id: string
  card_id: string
  user_id?: string
}

/** How often one user has liked a card: 0 or 1. */
export interface LikesOfOneUser {
  count?: Code | null
}

/** Asks whether the user with this `user_id` has liked the card. */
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

/** A user's like for a card, which can't be taken back. */
export interface NewCardLike extends CardReference {
  avatar: string
  user_name: string
}

export const changeCardAllCount = (newLike: NewCardLike): Promise<ScriptReply<unknown>> =>
  changeRequest(names.changeCardAllCount, { type: '1', ...newLike })

/** Without an `id` it is a new card. `owner` says that it has no shop. */
export const editCard = (
  fields: BusinessCard & { shop_id: string; owner?: 1 },
): Promise<ScriptReply<{ id?: string | null } | null>> => changeRequest(names.editCard, fields)

export const cardGoodsList = (fields: CardReference): Promise<ScriptReply<CardGoods[] | null>> =>
  readRequest(names.cardGoodsList, fields)

/** "1" recommends the goods, "-1" no longer. */
export const saveGoodsToCard = ({
  goods,
  ...fields
}: CardReference & { goods: CardGoods & { action: '1' | '-1' } }): Promise<ScriptReply<unknown>> =>
  changeRequest(names.saveGoodsToCard, { ...fields, goods_list: JSON.stringify(goods) })
