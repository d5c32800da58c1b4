import { registerSavedCheck } from '@/components/forms/useUnsavedCheck'
import { useUnsavedWarning } from '@/components/forms/useUnsavedWarning'
import { useOpenerData } from '@/platform/router'
import { newCompany } from './records/company'
import { newCompanyShop } from './records/companyShop'
import { newPersonalShop } from './records/personalShop'

/** The forms of those who apply for a shop. */
const newShopApplicationDrafts = () => ({
  company: newCompany(),
  /** The company as it was sent last, and its id at the back end. */
  filed: undefined as { sent: object; id?: string } | undefined,
  companyShop: newCompanyShop(),
  personalShop: newPersonalShop(),
})

type ShopApplicationDrafts = ReturnType<typeof newShopApplicationDrafts>

/** For the page where they lie. */
export function useNewShopApplicationDrafts(): ShopApplicationDrafts {
  const drafts = newShopApplicationDrafts()
  useUnsavedWarning(() => drafts)
  return drafts
}

/** They lie with the page where the user chooses one: after a way back each is as he left it. */
export function useShopApplicationDrafts(): ShopApplicationDrafts {
  const openerData = useOpenerData<ShopApplicationDrafts>()
  if (!openerData) return useNewShopApplicationDrafts()
  registerSavedCheck(() => true)
  return openerData
}
