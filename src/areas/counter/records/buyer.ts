import type { Buyer } from '../api/buyers'

/** Returns a customer's phone number and name. New customers have their phone number as name, so it isn't repeated. */
export const buyerText = ({ phone, nickName }: Pick<Buyer, 'phone' | 'nickName'>): string =>
  nickName && nickName !== phone ? `${phone}(${nickName})` : phone
