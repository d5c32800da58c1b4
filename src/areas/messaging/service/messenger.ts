import type { MessagingIdentity } from '@/store/records'
import type {
  ChatMessage,
  MessageContent,
  Conversation,
  Friend,
  FriendApplication,
  Group,
  Person,
  RemindType,
} from '../records/chat'

/** A picture, a recording or a video that is sent, in place of the address that it gets. */
export interface OutgoingMedia {
  type: 'image' | 'audio' | 'video'
  file: File
  /** Of a recording, in milliseconds. */
  duration?: number
  /** Of a picture. */
  width?: number
  height?: number
}

export type OutgoingContent = MessageContent | OutgoingMedia

/** What the service tells by itself. */
export interface MessengerListeners {
  /** The whole list, whenever something in it has changed. */
  conversations: (list: Conversation[]) => void
  /** New ones, also those that the user writes on another phone. */
  messages: (received: ChatMessage[]) => void
  /** It can be asked, again after a gap or after a message was taken back: whatever was shown may have changed. */
  ready: () => void
  /** It has signed the user out: his ticket has run out, or he has signed in elsewhere. */
  ended: (reason: { hasRunOut: boolean }) => void
}

/** A messaging service as the app's pages know it. They fail with a `Failure` that has the service's word. */
export interface Messenger {
  /** Ends when the service can be asked. */
  login(identity: MessagingIdentity, listeners: MessengerListeners): Promise<void>
  logout(): Promise<void>
  updateMyProfile(profile: { nick: string; avatar: string; location?: string }): Promise<void>

  getConversationProfile(conversationID: string): Promise<Conversation | undefined>
  /** The newest ones, or those before a message, in the order in which they were sent; `next` leads on. */
  getMessageList(asked: {
    conversationID: string
    next?: string
  }): Promise<{ messages: ChatMessage[]; next?: string }>
  setMessageRead(conversationID: string): Promise<void>
  /** `key` is the same when it is tried again, and nothing arrives twice. */
  sendMessage(sent: {
    conversationID: string
    key: string
    content: OutgoingContent
    /** When it was tried first, in epoch seconds, if this is not the first time. */
    triedAt?: number
    onProgress?: (percent: number) => void
  }): Promise<ChatMessage>
  pinConversation(conversationID: string, isPinned: boolean): Promise<void>
  deleteConversation(conversationID: string): Promise<void>

  getGroupProfile(groupID: string): Promise<Group | undefined>
  /** The first hundred. */
  getGroupMemberList(groupID: string): Promise<Person[]>
  setMessageRemindType(groupID: string, type: RemindType): Promise<void>
  addGroupMember(groupID: string, userIDList: string[]): Promise<void>
  quitGroup(groupID: string): Promise<void>

  getFriendList(): Promise<Friend[]>
  getFriendProfile(userID: string): Promise<Friend | undefined>
  getUserProfile(userID: string): Promise<Person | undefined>
  addFriend(userID: string): Promise<void>
  getFriendApplicationList(): Promise<FriendApplication[]>
  acceptFriendApplication(userID: string): Promise<void>
  setFriendApplicationRead(): Promise<void>
}
