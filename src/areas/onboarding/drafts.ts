import { useHanded } from '@/platform/router'
import { newCompany } from './records/company'
import { newCompanyShop } from './records/companyShop'
import { newPersonalShop } from './records/personalShop'

/** The forms of those who apply for a shop. */
export const newDrafts = () => ({
  company: newCompany(),
  companyShop: newCompanyShop(),
  personalShop: newPersonalShop(),
})

/** They lie with the page where the user chooses one: after a way back each is as he left it. */
export const useDrafts = () => useHanded<ReturnType<typeof newDrafts>>() ?? newDrafts()
