import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { addSampleChats } from './chats.samples.ts'
import { createEmptyChatService } from './chatService.ts'
import type { ChatService } from './chatService.ts'
import { createFriendshipService } from './friendships.ts'
import { addSampleGroups } from './groups.samples.ts'
import { copyCreateTimeToCreatedTime, sampleMessages } from './messages.samples.ts'

/** Table of the notifications that users see in the app. Endpoints add a row when a shop has to act, e.g. on a new order. */
export const createMessagesTable = (store: Store) =>
  createTable(sampleMessages(store), copyCreateTimeToCreatedTime)
export const createChatService = (store: Store): ChatService =>
  addSampleGroups(addSampleChats(createEmptyChatService(store), store), store)
export const createFriendships = (store: Store) => createFriendshipService(store)
