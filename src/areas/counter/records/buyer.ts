import type { Buyer } from '../api/buyers'

/** A customer as the counter names him: numbers alone are too alike. Whoever registers there is called by his number at first. */
export const buyerText = ({ phone, nickName }: Pick<Buyer, 'phone' | 'nickName'>): string =>
  nickName && nickName !== phone ? `${phone}(${nickName})` : phone
