import type { Customer } from '@/areas/customers/records/customer'
import { is } from '@/common/codes'

/** What the shop notes about whoever buys a card. */
export interface BuyerDetails {
  nickName: string
  sex: '1' | '2'
  birthday: string
  remark: string
}

export const newBuyerDetails = (): BuyerDetails => ({ nickName: '', sex: '1', birthday: '', remark: '' })

/**
 * With what the shop knows of the customer in the place of what nobody has typed. Whoever has registered at the counter is
 * called by his number at first: that is no name.
 */
export function fillMissingDetails(
  notes: BuyerDetails,
  { nickName, phone, sex, birthday }: Partial<Customer>,
): BuyerDetails {
  const name = nickName !== phone && nickName
  return {
    ...notes,
    nickName: notes.nickName || name || '',
    sex: is(sex, 2) ? '2' : notes.sex,
    birthday: notes.birthday || (birthday ?? '').slice(0, 10),
  }
}
