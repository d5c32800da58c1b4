/** Somebody on the messaging service. */
export interface Person {
  userID: string
  nick?: string | null
  avatar?: string | null
  gender?: string | null
}

export interface Friend {
  userID: string
  /** What the user calls him. */
  remark?: string | null
  profile?: Person | null
}

export interface FriendApplication extends Person {
  /** What he says when he asks. */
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
  /** "C2C" and the id of a person, or "GROUP" and that of a group. */
  conversationID: string
  type: 'C2C' | 'GROUP' | typeof systemConversation
  unreadCount: number
  /** In words, and when it was sent, in epoch seconds. */
  lastMessage?: { text: string; time: number }
  remark?: string | null
  userProfile?: Person | null
  groupProfile?: Group | null
  isPinned?: boolean
  messageRemindType?: RemindType
}

/** What is written, by its kind. */
export type MessageContent =
  | { type: 'text' | 'tip'; payload: { text: string } }
  | { type: 'image'; payload: { url: string; width?: number; height?: number } }
  | { type: 'audio'; payload: { url: string; second: number } }
  | { type: 'video'; payload: { videoUrl: string; thumbUrl?: string } }
  | { type: 'location'; payload: { description: string; longitude: number; latitude: number } }
  | { type: 'custom'; payload: CustomMessagePayload }

/** Cards and calls. */
export interface CustomMessagePayload {
  /** The kind of card, or a call as JSON text. */
  data: string
  description: string
  /** What stands on the card, as JSON text. */
  extension: string
}

export type ChatMessage = MessageContent & {
  ID: string
  /** What the sender's phone calls it. */
  key?: string | null
  conversationID: string
  from: string
  nick?: string | null
  avatar?: string | null
  /** Epoch seconds. */
  time: number
  isMine: boolean
}

/** A message as a chat draws it; one of the user's own may still be on its way. */
export type ShownMessage = ChatMessage & {
  unsent?: {
    /** Why the last try has failed; empty while one is under way. */
    failure: string
    /** How much of a file has been stored, in per cent. */
    percent?: number
    /** When the last message came before it failed; its place is behind that one. */
    after?: number
  }
}
