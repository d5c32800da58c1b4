import { reactive, ref } from 'vue'
import { taken } from '@/api/reply'
import { accSub } from '@/common/amounts'
import { useMissing } from '@/components/useMissing'
import { confirm, toast } from '@/platform/dialogs'
import { keepForShop, keptForShop } from '@/store/records'
import type { Buyer } from './api/buyers'
import { buyRechargecard } from './api/cards'
import type { PayType } from './api/payment'
import { useCounter } from './counter'
import type { OfferedCard } from './useCardsOnSale'

/** What the shop notes about whoever buys a card. */
interface CustomerBaseForm {
  nickName: string
  sex: '1' | '2'
  birthday: string
  remark: string
  phone: string
}

/** The next form begins with what the last one said. */
const memory = 'customerBaseForm'

/** Sells a card to a customer, about whom the shop notes a few things. */
export function useCardOpening() {
  const counter = useCounter()
  const form = reactive<CustomerBaseForm>({
    nickName: '',
    sex: '1',
    birthday: '',
    remark: '',
    phone: '',
    ...keptForShop<CustomerBaseForm>(memory),
  })
  const changePrice = ref('')

  const { isComplete } = useMissing(() => ({
    nickName: !form.nickName && '请输入姓名',
    birthday: !form.birthday && '请选择您的生日',
    phone: !form.phone && '请输入您的手机号码',
  }))

  async function pay(
    currentUserInfo: Buyer,
    { paymentTypeValue: payType, tradeType }: PayType,
    card?: OfferedCard,
  ) {
    form.phone = currentUserInfo.phone
    if (!isComplete()) return
    if (!card) return toast('请选择会员卡')
    const userId = currentUserInfo.id
    const order = await counter.orderFor(
      { cardId: card.id, userId, changePrice: changePrice.value || undefined, ...form },
      (wanted) => taken(buyRechargecard(wanted)),
    )
    // A back end that says nothing of the discount is asked for the full price.
    const amount = order.paymentPrice ?? card.price
    // Only the back end knows what is left of the price on the sheet, and cash is taken at once.
    if (accSub(card.price, amount) && !(await confirm(`收款金额：￥${amount}`))) return
    await counter.paySubmit({
      payData: {
        userId,
        outTradeNo: order.outTradeNo,
        amount,
        body: card.name,
        payType,
        tradeType,
        quitUrl: '127.0.0.1',
        scene: card.scene,
      },
      orderInfo: { ...order, userId, cardName: card.name },
      currentUserInfo,
    })
  }

  return reactive({ form, changePrice, keep: () => keepForShop(memory, form), pay })
}

export type CardOpening = ReturnType<typeof useCardOpening>
