import { requireSingleShopIdIfAny } from '@/api/chosenShop'
import { checkReply, messageIn } from '@/api/reply'
import { isEquivalent } from '@/common/compare'
import { useDraft } from '@/components/forms/useDraft'
import { sendAndVerify } from '@/components/requests/lostAnswers'
import { toast } from '@/platform/dialogs'
import { getUser } from '@/store/service'
import { editCard, isCardRefused, showCardDetail } from './api/cards'
import { toBusinessCardDraft, toBusinessCardPayload } from './records/businessCardDraft'
import type { BusinessCardDraft } from './records/businessCardDraft'

/** State of the form for the user's own business card in the current shop. If there is no card yet, saving creates it. */
export function useOwnCardForm() {
  let shop_id: string | undefined

  async function read(): Promise<BusinessCardDraft | null> {
    shop_id ??= requireSingleShopIdIfAny()
    const own = { user_id: getUser()?.id ?? '', shop_id }
    const reply = await showCardDetail(own)
    // Whether the form already shows a stored card. If not, a refused request means that the user has no card yet.
    const isKnown = Boolean(form.data?.id)
    const card = isCardRefused(reply) && !isKnown ? undefined : checkReply(reply).data?.info
    if (!card && isKnown) return null
    return toBusinessCardDraft(card ?? {}, own)
  }
  const form = useDraft(read)

  async function save() {
    const card = await form.latest()
    const sent = toBusinessCardPayload(card)
    let { id } = card
    async function isStored() {
      const now = await read()
      id = now?.id
      // In the payload, the pictures are a text, so that their order counts, too.
      return isEquivalent(now && toBusinessCardPayload(now), sent)
    }
    const reply = await sendAndVerify(async () => checkReply(await editCard(sent)), isStored)
    toast(messageIn(reply) || '操作成功')
    Object.assign(form.data!, card, { id: reply?.data?.id || id })
    form.markAsSaved()
  }

  return { form, save }
}
