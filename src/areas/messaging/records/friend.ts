import type { Friend } from './chat'

/** What the user calls him, or else what he calls himself. */
export const nameOf = ({ remark, profile, userID }: Friend): string => remark || profile?.nick || userID
