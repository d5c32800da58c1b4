/** A user of the chat service. */
export interface Person {
  userID: string
  nick?: string | null
  avatar?: string | null
  gender?: string | null
}

export interface Friend {
  userID: string
  /** Name that the user has given to this friend. */
  remark?: string | null
  profile?: Person | null
}

export interface FriendApplication extends Person {
  /** Text that came with the friend request. */
  wording?: string | null
}

export interface Group {
  groupID: string
  name?: string | null
  memberCount?: number | null
  notification?: string | null
}

export const systemConversation = '@TIM#SYSTEM'

export type RemindType = 'AcceptAndNotify' | 'AcceptNotNotify'

export interface Conversation {
  /** "C2C" and the id of a person, or "GROUP" and the id of a group. */
  conversationID: string
  type: 'C2C' | 'GROUP' | typeof systemConversation
  unreadCount: number
  /** Newest message: the preview text, and the sending time in epoch seconds. */
  lastMessage?: { text: string; time: number }
  remark?: string | null
  userProfile?: Person | null
  groupProfile?: Group | null
  isPinned?: boolean
  messageRemindType?: RemindType
}

/** Content of a chat message, by message type. */
export type MessageContent =
  | { type: 'text' | 'tip'; payload: { text: string } }
  | { type: 'image'; payload: { url: string; width?: number; height?: number } }
  | { type: 'audio'; payload: { url: string; second: number } }
  | { type: 'video'; payload: { videoUrl: string; thumbUrl?: string } }
  | { type: 'location'; payload: { description: string; longitude: number; latitude: number } }
  | { type: 'custom'; payload: CustomMessagePayload }

/** Payload of a chat message that contains a card (e.g. an order or a product) or a call. */
export interface CustomMessagePayload {
  /** For cards: the kind of card, e.g. "order". For calls: the data of the call as JSON text. */
  data: string
  description: string
  /** Content of the card as JSON text. */
  extension: string
}

export type ChatMessage = MessageContent & {
  ID: string
  /** Key that the sender's app has created for the message. A retry uses the same key, so that duplicates are recognised. */
  key?: string | null
  conversationID: string
  from: string
  nick?: string | null
  avatar?: string | null
  /** Sending time in epoch seconds. */
  time: number
  isMine: boolean
}

/** A message as shown in a chat. The user's own messages may still be unsent. */
export type ShownMessage = ChatMessage & {
  unsent?: {
    /** Error of the last attempt to send the message. Empty while sending. */
    failure: string
    /** Upload progress of a file in percent. */
    percent?: number
    /** Sending time of the message that is shown above this unsent message. */
    after?: number
  }
}
