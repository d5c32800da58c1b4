import type { Friend } from './chat'

/** What the user calls him, or else what he calls himself. */
export const friendName = ({ remark, profile, userID }: Friend): string => remark || profile?.nick || userID
