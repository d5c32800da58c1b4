import type { User } from '../shared/session.ts'

/** Types of users who can manage a shop. 1: administrator, 2: shop owner, 4: agent. */
const kinds = ['1', '2', '4']

export const canManageShop = ({ type, shopIds }: User, { id }: { id: string }): boolean =>
  kinds.includes(type) && (type === '1' || shopIds.includes(id))
