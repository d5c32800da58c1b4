import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { unwrap } from '@/api/reply'
import { isPositiveMoney } from '@/common/amounts'
import { is } from '@/common/codes'
import { useRecord } from '@/components/requests/useRecord'
import { t } from '@/locales'
import { toast } from '@/platform/dialogs'
import type { Buyer } from './api/buyers'
import { getInvestOption, getUserInfoById, rechargecardRecharge } from './api/cards'
import type { RechargeOption } from './api/cards'
import type { PayType } from './api/payment'
import { injectCheckoutCounter } from './checkoutCounter'
import { isSoldByCurrentShop } from './records/heldCard'
import type { UserCardRecord } from './records/heldCard'

/** Stands for an amount that the user enters himself. */
const customOption: Partial<RechargeOption> = {}

async function loadRechargeableCards(userId: string) {
  const held = await unwrap(getUserInfoById(userId, { scene: 'recharge' }))
  return { data: held?.filter(isSoldByCurrentShop) }
}

/**
 * Manages the form for recharging a customer's card, with an offered or a custom amount. `askFor` is called with a message if the
 * user has to complete the form before the payment.
 */
export function useCardRecharge(buyer: () => Buyer | undefined, askFor: (message: string) => void) {
  const counter = injectCheckoutCounter()
  const cards = useRecord(
    () => {
      const customer = buyer()
      return customer && loadRechargeableCards(customer.id)
    },
    { reloadOn: buyer },
  )
  const cardId = shallowRef('')
  const customAmount = ref('')
  /**
   * The customer's first card when the cards were loaded. Its recharge amounts are offered, also if the user selects another card.
   */
  const firstCard = shallowRef<UserCardRecord>()
  /** The first offer when the offers were loaded. Selected until the user selects an amount himself. */
  const firstOption = shallowRef<RechargeOption>()
  watch(buyer, (_, before) => {
    firstCard.value = firstOption.value = undefined
    // An amount that was entered before the first customer was selected is kept.
    if (before) cardId.value = customAmount.value = ''
  })
  watch(
    () => cards.data,
    (held) => {
      firstCard.value ??= held?.[0]
      cardId.value ||= firstCard.value?.id ?? ''
    },
  )
  /**
   * The card to recharge. By default, this is the customer's first card. If the selected card no longer exists, the value is
   * undefined, so that the money isn't paid onto another card.
   */
  const card = computed(() => cards.data?.find(({ id }) => is(id, cardId.value)))

  const loadRechargeOptions = async (cardId: string) => {
    const page = await unwrap(getInvestOption({ size: 50, cardId, curren: 1 }))
    return { data: page?.records ?? [] }
  }
  const options = useRecord(() => firstCard.value && loadRechargeOptions(firstCard.value.cardId), {
    reloadOn: firstCard,
  })

  const pickedByUser = shallowRef<Partial<RechargeOption>>()
  /** The selected offer, or `customOption`. */
  const pickedOption = computed(() => pickedByUser.value ?? firstOption.value)
  function pickOption(option = customOption) {
    pickedByUser.value = option
    if (option !== customOption) customAmount.value = ''
  }
  // If the card has no offers, the user enters an amount without selecting `customOption` first.
  watch(customAmount, (typed) => typed && pickOption())
  watch(
    () => options.data,
    (offered) => void (firstOption.value ??= offered?.[0]),
  )

  const isCustomAmount = computed(() => pickedOption.value === customOption || options.isEmpty)
  /**
   * The offer to pay. After a change of the customer or of the offers, this is an offer with the same amount. If there is none, the
   * value is undefined, so that the customer doesn't pay another amount.
   */
  const option = computed(() => {
    const picked = pickedOption.value
    const sameAmount = options.data?.filter(({ giveAmount }) => giveAmount === picked?.giveAmount)
    return sameAmount?.find(({ id }) => id === picked?.id) ?? sameAmount?.[0]
  })

  /** The selected amount. Undefined until the offered amounts have loaded, and if none of them is selected. */
  const chosenAmount = computed(() => {
    if (isCustomAmount.value) return { amount: customAmount.value || '0' }
    return option.value && { amount: option.value.giveAmount, investOptionId: option.value.id }
  })

  /** The first list that hasn't been loaded yet: the customer's cards or the recharge amounts. */
  const pendingRequest = computed(() =>
    buyer() && !cards.isEmpty ? [cards, options].find(({ data }) => !data) : undefined,
  )

  async function pay({ paymentTypeValue: payType, tradeType }: PayType) {
    const [currentUserInfo, held, amount] = [buyer(), card.value, chosenAmount.value]
    if (!currentUserInfo) return askFor('请选择会员')
    const pending = pendingRequest.value
    if (pending && !(held && amount))
      return pending.failure ? askFor(pending.failure) : toast('正在加载，请稍候')
    if (!held) return askFor(t('checkstand.selectRefillCard'))
    if (!amount) return askFor('请选择充值金额')
    if (isCustomAmount.value && !customAmount.value) return askFor(t('checkstand.PleaseEnterAmount'))
    if (!isPositiveMoney(amount.amount)) return askFor('请输入正确的金额')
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
    cardId,
    card,
    pickCard: (id: string) => void (cardId.value = id),
    options,
    pickedOption,
    option,
    pickOption,
    isCustomAmount,
    customAmount,
    chosenAmount,
    pendingRequest,
    pay,
  })
}

export type CardRecharge = ReturnType<typeof useCardRecharge>
