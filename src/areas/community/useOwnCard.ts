import { currentShopIdIfAny } from '@/api/chosenShop'
import { checkReply, messageIn } from '@/api/reply'
import { isSame } from '@/common/json'
import { useDraft } from '@/components/forms/useDraft'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { toast } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { editCard, isNoCard, showCardDetail } from './api/cards'
import { cardForm, cardToSave } from './records/cardForm'
import type { CardForm } from './records/cardForm'

/** The card of the signed-in user in the shop that he works in, to be changed or, as long as there is none, to be made. */
export function useOwnCard() {
  let shop_id: string | undefined

  async function read(): Promise<CardForm | null> {
    shop_id ??= currentShopIdIfAny()
    const own = { user_id: getUser()?.id ?? '', shop_id }
    const reply = await showCardDetail(own)
    // Any refusal reads as if there were none yet. For one that is known to be there it would empty all fields.
    const isKnown = Boolean(form.data?.id)
    const card = isNoCard(reply) && !isKnown ? undefined : checkReply(reply).data?.info
    if (!card && isKnown) return null
    return cardForm(card ?? {}, own)
  }
  const form = useDraft(read)

  async function save() {
    const card = await form.latest()
    let { id } = card
    async function isStored() {
      const now = await read()
      id = now?.id
      return isSame(now, { ...card, id })
    }
    const reply = await sendAndVerify(async () => checkReply(await editCard(cardToSave(card))), isStored)
    toast(messageIn(reply) || '操作成功')
    Object.assign(form.data!, card, { id: reply?.data?.id || id })
    form.settle()
  }

  return { form, save }
}
