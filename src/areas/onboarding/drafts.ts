import { useUnsaved } from '@/components/forms/useUnsaved'
import { noteKeeper } from '@/components/forms/useUnsavedCheck'
import { useHanded } from '@/platform/router'
import { newCompany } from './records/company'
import { newCompanyShop } from './records/companyShop'
import { newPersonalShop } from './records/personalShop'

/** The forms of those who apply for a shop. */
const newDrafts = () => ({
  company: newCompany(),
  /** The company as it was sent last, and its id at the back end. */
  filed: undefined as { sent: object; id?: string } | undefined,
  companyShop: newCompanyShop(),
  personalShop: newPersonalShop(),
})

type Drafts = ReturnType<typeof newDrafts>

/** For the page where they lie. */
export function useNewDrafts(): Drafts {
  const drafts = newDrafts()
  useUnsaved(() => drafts)
  return drafts
}

/** They lie with the page where the user chooses one: after a way back each is as he left it. */
export function useDrafts(): Drafts {
  const handed = useHanded<Drafts>()
  if (!handed) return useNewDrafts()
  noteKeeper(() => true)
  return handed
}
