import { taken } from '@/api/reply'
import { useAction } from '@/components/useAction'
import { confirm, toast } from '@/platform/dialogs'
import { goodsVerify, putObjShelf } from './api/goods'
import { awaitsReview, isOnSale } from './records/goodsSpu'
import type { GoodsSpu } from './records/goodsSpu'

type Goods = Pick<GoodsSpu, 'id' | 'shelf' | 'verifyStatus'>

/** What the shop decides about goods next: new ones are approved, the others put on sale or taken off. */
const decisionOn = (goods: Goods) => {
  if (awaitsReview(goods)) return { label: '审核', question: '确定审核商品吗?' }
  return isOnSale(goods)
    ? { label: '下架', question: '确定要下架吗?', shelf: 0 as const }
    : { label: '上架', question: '确定要上架吗?', shelf: 1 as const }
}

export const shelfLabel = (goods: Goods) => decisionOn(goods).label

/** The button that `shelfLabel` names; `done` runs once the back end has agreed. */
export const useShelf = (done: () => void) =>
  useAction(async (goods: Goods) => {
    const { question, shelf } = decisionOn(goods)
    if (!(await confirm(question))) return
    const ids = goods.id
    await taken(
      shelf === undefined
        ? goodsVerify({ ids, verifyStatus: '1', verifyDetail: '' })
        : putObjShelf({ ids, shelf }),
    )
    toast('操作成功')
    done()
  })
