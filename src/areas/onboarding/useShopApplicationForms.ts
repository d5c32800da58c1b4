import { useInterruptedInput } from '@/components/forms/useInterruptedInput'
import { useUnsavedWarning } from '@/components/forms/useUnsavedWarning'
import { suppressMissingUnsavedWarningLog } from '@/components/forms/useUnsavedWarningCheck'
import { useOpenerData } from '@/platform/router'
import { newCompany } from './records/company'
import { newCompanyShopApplication } from './records/companyShopApplication'
import { newPersonalShopApplication } from './records/personalShopApplication'

const newShopApplicationForms = () => ({
  company: newCompany(),
  /** Company data that was last sent, and the company's id in the back end. */
  filed: undefined as { sent: object; id?: string } | undefined,
  companyShop: newCompanyShopApplication(),
  personalShop: newPersonalShopApplication(),
})

type ShopApplicationForms = ReturnType<typeof newShopApplicationForms>

/** Creates the drafts of shop applications, and warns the user before leaving the page with unsaved changes. */
export function useNewShopApplicationForms(): ShopApplicationForms {
  const drafts = newShopApplicationForms()
  useUnsavedWarning(() => drafts)
  return drafts
}

/**
 * Returns the drafts that the previous page has passed on. Both pages edit the same drafts, so all entries are kept if the user
 * goes back.
 */
export function useSharedShopApplicationForms(): ShopApplicationForms {
  const openerData = useOpenerData<ShopApplicationForms>()
  if (!openerData) return useNewShopApplicationForms()
  suppressMissingUnsavedWarningLog(() => true)
  useInterruptedInput({ data: openerData, before: newShopApplicationForms() })
  return openerData
}
