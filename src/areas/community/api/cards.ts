import { scriptRequest } from '@/api/clients/signed'
import { isSuccess } from '@/api/reply'
import type { ScriptReply } from '@/api/reply'
import { appointMethodNames as names } from '@/areas/appointments/api/methods'
import { isEmpty } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { BusinessCard, CardGoods, ShownCard } from '../records/card'

const asking =
  (writes: boolean) =>
  <Data = unknown>(method: string, fields: object): Promise<ScriptReply<Data>> =>
    scriptRequest<Data>(method, { ...fields }, { httpMethod: 'POST', route: '/php/router/rest', writes })
const read = asking(false)
const change = asking(true)

/** The cards of a shop that are shown to everybody. */
export const cardList = (page: number, shop_id: string) =>
  read<{ list?: BusinessCard[] | null; count?: Code | null } | null>(names.cardList, {
    page,
    limit: 10,
    if_show: 1,
    status: 1,
    shop_id,
    user_id: '',
  })

/** One card by its `id`, or that of a user. */
export const showCardDetail = (fields: { shop_id: string; id?: string; user_id?: string }) =>
  read<(Omit<ShownCard, 'info'> & { info?: BusinessCard | null }) | null>(names.showCardDetail, fields)

/** Whoever has made no card is refused one. What is no reply says nothing. */
export const isNoCard = ({ code }: ScriptReply) => !isEmpty(code) && !isSuccess({ code })

export interface OfCard {
  shop_id: string
  card_id: string
  user_id?: string
}

/** How often the user has liked the card. */
export const getLikeCount = (fields: OfCard) =>
  read<{ count?: Code | null } | null>(names.getLikeCount, { type: '1', ...fields })

export const getLikeList = (fields: OfCard) =>
  read<{ list?: { avatar?: string | null }[] | null } | null>(names.getLikeList, { type: '1', ...fields })

export const changeCardAllCount = (fields: OfCard & { avatar: string; user_name: string }) =>
  change(names.changeCardAllCount, { type: '1', ...fields })

/** Without an `id` it is a new card. `owner` says that it has no shop. */
export const editCard = (fields: BusinessCard & { shop_id: string; owner?: 1 }) =>
  change<{ id?: string | null } | null>(names.editCard, fields)

export const cardGoodsList = (fields: OfCard) => read<CardGoods[] | null>(names.cardGoodsList, fields)

/** "1" recommends the goods, "-1" no longer. */
export const saveGoodsToCard = ({
  goods,
  ...fields
}: OfCard & { goods: CardGoods & { action: '1' | '-1' } }) =>
  change(names.saveGoodsToCard, { ...fields, goods_list: JSON.stringify(goods) })
