import type { User } from '../shared/session.ts'

/** These kinds of users run a shop: administrators, shopkeepers and agents. */
const kinds = ['1', '2', '4']

export const canManageShop = ({ type, shopIds }: User, { id }: { id: string }): boolean =>
  kinds.includes(type) && (type === '1' || shopIds.includes(id))
