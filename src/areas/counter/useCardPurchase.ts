import { reactive, ref, watch } from 'vue'
import { unwrap } from '@/api/reply'
import { getUserInfo } from '@/areas/customers/api/customers'
import { accSub, isMoneyOrEmpty } from '@/common/amounts'
import { useValidation } from '@/components/forms/useValidation'
import { tryQuietly } from '@/components/requests/lostAnswers'
import { confirm, toast } from '@/platform/dialogs'
import type { Buyer } from './api/buyers'
import { buyRechargecard } from './api/cards'
import type { PayType } from './api/payment'
import { injectCheckoutCounter } from './checkoutCounter'
import { newBuyerDetails, fillMissingDetails } from './records/buyerDetails'
import type { OfferedCard } from './useCardsOnSale'

/** Manages the form for selling a card. When another customer is selected, the entered details and the discount are cleared. */
export function useCardPurchase(buyer: () => Buyer | undefined) {
  const counter = injectCheckoutCounter()
  const form = reactive(newBuyerDetails())
  const changePrice = ref('')

  const { validate, clearErrors } = useValidation(() => ({
    nickName: !form.nickName && '请输入姓名',
    birthday: !form.birthday && '请选择您的生日',
    phone: !buyer()?.phone && '请输入您的手机号码',
  }))

  async function fillInDetails(customer: Buyer) {
    const known = (await tryQuietly(() => getUserInfo(customer.id)))?.data ?? customer
    // The loaded details are ignored if the user has selected another customer or placed the order in the meantime.
    if (buyer() === customer && !counter.currentSale('cards'))
      Object.assign(form, fillMissingDetails(form, known))
  }

  watch(
    buyer,
    (customer, before) => {
      // Details that were entered before the first customer was selected are kept.
      if (before) {
        Object.assign(form, newBuyerDetails())
        // The user may only have corrected the phone number, so he is told that the discount is gone.
        if (changePrice.value) toast('会员已更换，优惠金额已清空')
        changePrice.value = ''
        clearErrors()
      }
      if (customer) void fillInDetails(customer)
    },
    { immediate: true },
  )

  async function pay(
    currentUserInfo: Buyer,
    { paymentTypeValue: payType, tradeType }: PayType,
    card: OfferedCard,
  ) {
    if (!validate()) return
    if (!isMoneyOrEmpty(changePrice.value || 0)) return toast('请输入正确的金额')
    if (accSub(card.price, changePrice.value) < 0) return toast('优惠金额不能大于订单支付金额！')
    const { id: userId, phone } = currentUserInfo
    const order = await counter.placeOrReuseOrder(
      { cardId: card.id, userId, changePrice: changePrice.value || undefined, phone, ...form },
      (wanted) => unwrap(buyRechargecard(wanted)),
    )
    // If the back end doesn't return the price after the discount, the customer is charged the full price.
    const amount = order.paymentPrice ?? card.price
    // Only the back end knows the discounted price, so the user confirms the amount before the payment.
    const mayDiffer = Number(changePrice.value) || accSub(card.price, amount)
    if (mayDiffer && !(await confirm(`收款金额：￥${amount}`, '收款'))) return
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

  return reactive({ form, changePrice, pay })
}

export type CardPurchase = ReturnType<typeof useCardPurchase>
