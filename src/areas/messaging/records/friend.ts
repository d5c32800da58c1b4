import type { Friend } from './chat'

/** Returns the name that the user has given to a friend, or else the friend's own name. */
export const friendName = ({ remark, profile, userID }: Friend): string => remark || profile?.nick || userID
