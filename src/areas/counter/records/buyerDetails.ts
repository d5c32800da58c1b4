import type { Customer } from '@/areas/customers/records/customer'
import { is } from '@/common/codes'

/** Details about the buyer of a card, entered by the shop. */
export interface BuyerDetails {
  nickName: string
  sex: '1' | '2'
  birthday: string
  remark: string
}

export const newBuyerDetails = (): BuyerDetails => ({ nickName: '', sex: '1', birthday: '', remark: '' })

/** Fills empty details with the customer's stored data. New customers have their phone number as name, which is ignored. */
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
