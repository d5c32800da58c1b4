import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { createFriendships } from './friendships.ts'
import { sampleGroups } from './groups.samples.ts'
import { completeMessage, sampleMessages } from './messages.samples.ts'
import { createRooms } from './rooms.ts'
import { sampleTalks } from './talks.samples.ts'

/** What the back end tells its users: whatever asks a shop to act adds one. */
export const messages = (store: Store) => table(sampleMessages(store), completeMessage)
export const rooms = (store: Store) => sampleGroups(sampleTalks(createRooms(store), store), store)
export const friendships = (store: Store) => createFriendships(store)
