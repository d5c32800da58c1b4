/*
 * Loads the goods that a business card recommends, and adds or removes one of them. A change goes
 * through `sendAndVerify` together with a check that reloads the list, so the stored data can show
 * whether the change took effect.
 */
import { checkReply, unwrap, messageIn } from '@/api/reply'
import { is } from '@/common/codes'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { toast } from '@/platform/dialogs'
import { cardGoodsList, saveGoodsToCard } from './api/cards'
import type { CardReference } from './api/cards'
import type { CardGoods } from './records/card'

export async function loadRecommendedGoods(card: CardReference): Promise<CardGoods[]> {
  const list = await unwrap(cardGoodsList(card))
  // If no goods are recommended, the back end may return an empty object instead of a list.
  return Array.isArray(list) ? list : []
}

export async function setGoodsRecommended(
  card: CardReference,
  goods: CardGoods,
  { isRecommended }: { isRecommended: boolean },
): Promise<void> {
  const send = () => saveGoodsToCard({ ...card, goods: { ...goods, action: isRecommended ? '1' : '-1' } })
  async function isDone() {
    const list = await loadRecommendedGoods(card)
    // Comparing with the wanted state covers both directions: after a removal, the goods are
    // absent and `false === false` means done.
    return list.some(({ goods_id }) => is(goods_id, goods.goods_id)) === isRecommended
  }
  const reply = await sendAndVerify(async () => checkReply(await send()), isDone)
  toast(messageIn(reply) || '操作成功')
}
