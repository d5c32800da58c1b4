import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { unwrap } from '@/api/reply'
import { isPositiveMoney } from '@/common/amounts'
import { is } from '@/common/codes'
import { useRecord } from '@/components/requests/useRecord'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'
import type { Buyer } from './api/buyers'
import { getInvestOption, getUserInfoById, rechargecardRecharge } from './api/cards'
import type { PayType } from './api/payment'
import { injectCheckoutCounter } from './checkoutCounter'
import { isSoldByCurrentShop } from './records/heldCard'

const CUSTOM_AMOUNT = 'own'

async function loadRechargeableCards(userId: string) {
  const held = await unwrap(getUserInfoById(userId, { scene: 'recharge' }))
  return { data: held?.filter(isSoldByCurrentShop) }
}

/** Manages the form for recharging a customer's card, with an offered or a custom amount. */
export function useCardRecharge(buyer: () => Buyer | undefined) {
  const counter = injectCheckoutCounter()
  const cards = useRecord(
    () => {
      const customer = buyer()
      return customer && loadRechargeableCards(customer.id)
    },
    { reloadOn: buyer },
  )
  const cardId = shallowRef('')
  /**
   * The card to recharge. By default, this is the customer's first card. If a selected card no longer exists, the value is
   * undefined, so that the money isn't paid onto another card.
   */
  const card = computed(() => {
    const wanted = cardId.value
    return wanted ? cards.data?.find(({ id }) => is(id, wanted)) : cards.data?.[0]
  })

  // The offered recharge amounts are always those of the customer's first card. They don't change when the user selects another
  // card.
  const firstCard = () => cards.data?.[0]
  const loadRechargeOptions = async (cardId: string) => {
    const page = await unwrap(getInvestOption({ size: 50, cardId, curren: 1 }))
    return { data: page?.records ?? [] }
  }
  const options = useRecord(
    () => {
      const held = firstCard()
      return held && loadRechargeOptions(held.cardId)
    },
    { reloadOn: firstCard },
  )

  const optionId = shallowRef('')
  const isCustomAmount = computed(() => optionId.value === CUSTOM_AMOUNT || options.isEmpty)
  const option = computed(() =>
    isCustomAmount.value
      ? undefined
      : (options.data?.find(({ id }) => id === optionId.value) ?? options.data?.[0]),
  )

  const customAmount = ref('')
  watch(buyer, (_, before) => {
    // The user can enter the amount first and select the customer afterwards, so the entered amount is kept.
    if (!before) return
    optionId.value = ''
    customAmount.value = ''
    cardId.value = ''
  })
  /** The selected amount. Undefined until the offered amounts have loaded. */
  const chosenAmount = computed(() => {
    if (isCustomAmount.value) return { amount: customAmount.value || '0' }
    return option.value && { amount: option.value.giveAmount, investOptionId: option.value.id }
  })

  async function pay(currentUserInfo: Buyer, { paymentTypeValue: payType, tradeType }: PayType) {
    const [held, amount] = [card.value, chosenAmount.value]
    if (!held) return toast(t('checkstand.selectRefillCard'))
    if (!amount || (isCustomAmount.value && !customAmount.value))
      return toast(t('checkstand.PleaseEnterAmount'))
    if (!isPositiveMoney(amount.amount)) return toast('请输入正确的金额')
    const userId = currentUserInfo.id
    const orderId = await counter.placeOrReuseOrder({ userId, id: held.id, ...amount }, (wanted) =>
      unwrap(rechargecardRecharge(wanted)),
    )
    await counter.paySubmit({
      payData: {
        userId,
        outTradeNo: orderId,
        body: held.cardName,
        payType,
        tradeType,
        scene: 'RECHARGE_CARD_RECHARGE',
        quitUrl: '127.0.0.1',
        ...amount,
      },
      orderInfo: { userId, cardName: held.cardName },
      currentUserInfo,
    })
  }

  return reactive({
    cards,
    card,
    pickCard: (id: string) => void (cardId.value = id),
    options,
    option,
    pickOption: (id = CUSTOM_AMOUNT) => void (optionId.value = id),
    isCustomAmount,
    customAmount,
    chosenAmount,
    pay,
  })
}

export type CardRecharge = ReturnType<typeof useCardRecharge>
