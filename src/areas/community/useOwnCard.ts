import { currentShopId, isDashboard } from '@/api/chosenShop'
import { checkReply, isTaken } from '@/api/reply'
import { isEmpty } from '@/common/codes'
import { isSame } from '@/common/json'
import { arrives } from '@/components/asking/lostAnswers'
import { takenAloud } from '@/components/asking/useAction'
import { useDraft } from '@/components/forms/useDraft'
import { toast } from '@/platform/dialogs'
import { currentShop } from '@/store/records'
import { getUser } from '@/store/service'
import { editCard, showCardDetail } from './api/cards'
import { cardForm, cardToSave } from './records/cardForm'
import type { CardForm } from './records/cardForm'

/** The card of the signed-in user in the current shop, to be changed or, as long as there is none, to be made. */
export function useOwnCard() {
  const shop = currentShop()

  async function read(): Promise<CardForm> {
    const own = { user_id: getUser()?.id ?? '', shop_id: shop.id ?? '' }
    const reply = await showCardDetail(own)
    // What is refused has not been made yet. No answer says nothing: the form would make a second card.
    const isNone = !isEmpty(reply.code) && !isTaken(reply)
    const card = isNone ? undefined : checkReply(reply).data?.info
    if (!card && isDashboard(shop)) currentShopId()
    return cardForm(card ?? {}, own)
  }
  const form = useDraft(read)

  async function save() {
    const card = await form.latest()
    card.id ||= form.data!.id
    let { id } = card
    async function isStored() {
      const now = await read()
      id = now.id
      return isSame(now, { ...card, id })
    }
    const answer = await arrives(() => takenAloud(editCard(cardToSave(card))), isStored)
    if (answer === undefined) toast('操作成功')
    Object.assign(form.data!, card, { id: answer?.id || id })
    form.settle()
  }

  return { form, save }
}
