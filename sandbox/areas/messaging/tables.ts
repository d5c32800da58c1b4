import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { addSampleChats } from './chats.samples.ts'
import { createFriendships } from './friendships.ts'
import { addSampleGroups } from './groups.samples.ts'
import { withCreatedTime, sampleMessages } from './messages.samples.ts'
import { createChatRooms } from './rooms.ts'
import type { Rooms } from './rooms.ts'

/** What the back end tells its users: whatever asks a shop to act adds one. */
export const createMessagesTable = (store: Store) => createTable(sampleMessages(store), withCreatedTime)
export const rooms = (store: Store): Rooms =>
  addSampleGroups(addSampleChats(createChatRooms(store), store), store)
export const friendships = (store: Store) => createFriendships(store)
