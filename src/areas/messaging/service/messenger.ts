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

/** A picture, recording or video that still has to be uploaded. */
export interface OutgoingMedia {
  type: 'image' | 'audio' | 'video'
  file: File
  /** Length of a recording in milliseconds. */
  duration?: number
  /** Width of a picture in pixels. */
  width?: number
  height?: number
}

export type OutgoingContent = MessageContent | OutgoingMedia

/** Callbacks for events of the chat service. */
export interface MessengerListeners {
  /** Called with all conversations after each change. */
  conversations: (list: Conversation[]) => void
  /** Called with new messages, including messages that the user sends from another phone. */
  messages: (received: ChatMessage[]) => void
  /**
   * Called when the open pages should load their chat data again: after the login, after a lost connection, and when a sender has
   * recalled a message.
   */
  ready: () => void
  /**
   * Called when the chat service has signed the user out. `hasRunOut` is true if the login has expired, and false if the user has
   * signed in on another device.
   */
  ended: (reason: { hasRunOut: boolean }) => void
}

/** Interface of a chat service. Failed requests throw a `Failure` with the service's error message. */
export interface Messenger {
  /** Signs the user in. Resolves when the service accepts requests. */
  login(identity: MessagingIdentity, listeners: MessengerListeners): Promise<void>
  logout(): Promise<void>
  updateMyProfile(profile: { nick: string; avatar: string; location?: string }): Promise<void>

  getConversationProfile(conversationID: string): Promise<Conversation | undefined>
  /** Loads the newest messages, oldest first. The returned `next` loads the page of older messages before them. */
  getMessageList(asked: {
    conversationID: string
    next?: string
  }): Promise<{ messages: ChatMessage[]; next?: string }>
  setMessageRead(conversationID: string): Promise<void>
  /** Sends a message. Retries use the same `key`, so that the message arrives only once. */
  sendMessage(sent: {
    conversationID: string
    key: string
    content: OutgoingContent
    /** Time of the first attempt in epoch seconds. Only set for retries. */
    triedAt?: number
    onProgress?: (percent: number) => void
    /** Cancels the upload of a file. If the chat service can't cancel uploads, the sent message is recalled. */
    signal?: AbortSignal
  }): Promise<ChatMessage>
  pinConversation(conversationID: string, isPinned: boolean): Promise<void>
  deleteConversation(conversationID: string): Promise<void>

  getGroupProfile(groupID: string): Promise<Group | undefined>
  /** Returns the first 100 members of a group. */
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
