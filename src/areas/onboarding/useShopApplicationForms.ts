import { useUnsavedWarning } from '@/components/forms/useUnsavedWarning'
import { suppressMissingUnsavedWarningLog } from '@/components/forms/useUnsavedWarningCheck'
import { useOpenerData } from '@/platform/router'
import { newCompany } from './records/company'
import { newCompanyShopApplication } from './records/companyShopApplication'
import { newPersonalShopApplication } from './records/personalShopApplication'

/** The forms of those who apply for a shop. */
const newShopApplicationForms = () => ({
  company: newCompany(),
  /** The company as it was sent last, and its id at the back end. */
  filed: undefined as { sent: object; id?: string } | undefined,
  companyShop: newCompanyShopApplication(),
  personalShop: newPersonalShopApplication(),
})

type ShopApplicationForms = ReturnType<typeof newShopApplicationForms>

/** For the page where they lie. */
export function useNewShopApplicationForms(): ShopApplicationForms {
  const drafts = newShopApplicationForms()
  useUnsavedWarning(() => drafts)
  return drafts
}

/** They lie with the page where the user chooses one: after a way back each is as he left it. */
export function useSharedShopApplicationForms(): ShopApplicationForms {
  const openerData = useOpenerData<ShopApplicationForms>()
  if (!openerData) return useNewShopApplicationForms()
  suppressMissingUnsavedWarningLog(() => true)
  return openerData
}
