import { useHanded } from '@/platform/router'
import { newCompany } from './records/company'
import { newCompanyShop } from './records/companyShop'
import { newPersonalShop } from './records/personalShop'

/** The forms of those who apply for a shop. */
export const newDrafts = () => ({
  company: newCompany(),
  /** The company as it was sent last, and its id at the back end. */
  filed: undefined as { sent: object; id?: string } | undefined,
  companyShop: newCompanyShop(),
  personalShop: newPersonalShop(),
})

/** They lie with the page where the user chooses one: after a way back each is as he left it. */
export const useDrafts = () => useHanded<ReturnType<typeof newDrafts>>() ?? newDrafts()
