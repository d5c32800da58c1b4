import TencentCloudChat from '@tencentcloud/chat'
import type {
  ChatSDK,
  Conversation,
  Friend,
  FriendApplication,
  Group,
  GroupMember,
  Profile,
} from '@tencentcloud/chat'
import { ReplyError } from '@/api/reply'
import { Failure } from '@/platform/failure'
import { groupIdOf } from '../../records/conversation'
import type { Messenger } from '../messenger'
import { withTimeout } from '../withTimeout'
import { toConversation, toGroup, toPerson } from './conversations'
import { loadMessagePage } from './loadMessagePage'
import { toChatMessage } from './messages'
import { awaitSdkReply, awaitSdkReplyIfFound } from './sdkReplies'
import { sendMessage } from './sendMessage'
import { startChatSdk, signIn, signOut } from './signIn'

const { EVENT, TYPES } = TencentCloudChat

/** Error codes of the chat service for missing conversations, users and groups. */
const conversationNotFoundCode = 2500
const userNotFoundCodes = [2501, 40003, 70107]
const groupNotFoundCodes = [10010, 10015]

/** Creates a client for the cloud chat service. */
export function createCloudMessenger(): Messenger {
  let chat!: ChatSDK
  let hasLeft = false
  /**
   * Resolves when the SDK has loaded the list of friends. `applications` resolves when it has loaded the friend requests. Until
   * then, the SDK returns empty lists.
   */
  let friends: Promise<void>
  let applications: Promise<void>
  const onceEmitted = (event: string) => new Promise<void>((resolve) => chat.on(event, () => resolve()))
  /** Ids of people whose friend request was accepted. The SDK keeps accepted requests in its list for a while. */
  const accepted = new Set<string>()

  /** Loads a group from the chat service. The SDK's own list may not contain the group yet if the user has just joined. */
  const getGroup = async (groupID: string) =>
    (await awaitSdkReplyIfFound<{ group: Group }>(chat.getGroupProfile({ groupID }), ...groupNotFoundCodes))
      ?.group

  return {
    async login(identity, listeners) {
      const opened = await startChatSdk(() => !hasLeft)
      if (!opened) throw new Failure('login:fail left')
      chat = opened
      friends = onceEmitted(EVENT.FRIEND_LIST_UPDATED)
      applications = onceEmitted(EVENT.FRIEND_APPLICATION_LIST_UPDATED)
      await signIn(chat, identity, listeners)
    },
    async logout() {
      hasLeft = true
      if (chat) await signOut(chat)
    },
    async updateMyProfile({ location, ...shown }) {
      await awaitSdkReply(chat.updateMyProfile(shown))
      // The service accepts at most 16 bytes for `location` and otherwise rejects the whole profile, so `location` is sent
      // separately.
      if (location !== undefined) await awaitSdkReply(chat.updateMyProfile({ location }))
    },

    async getConversationProfile(conversationID) {
      const groupID = groupIdOf(conversationID)
      if (groupID && !(await getGroup(groupID))) return undefined
      const pendingReply = chat.getConversationProfile(conversationID)
      const found = await awaitSdkReplyIfFound<{ conversation: Conversation }>(
        pendingReply,
        ...userNotFoundCodes,
      )
      return found && toConversation(found.conversation)
    },
    async getMessageList({ conversationID, next }) {
      const page = await loadMessagePage(chat, conversationID, next)
      return { ...page, messages: page.messages.map(toChatMessage) }
    },
    async setMessageRead(conversationID) {
      await awaitSdkReply(chat.setMessageRead({ conversationID }))
    },
    sendMessage: (sent) => sendMessage(chat, sent),
    async pinConversation(conversationID, isPinned) {
      await awaitSdkReply(chat.pinConversation({ conversationID, isPinned }))
    },
    async deleteConversation(conversationID) {
      const options = { conversationIDList: [conversationID], clearHistoryMessage: false }
      // If the user has left the group, the conversation may already be deleted, so the error "not found" is ignored.
      await awaitSdkReplyIfFound(chat.deleteConversation(options), conversationNotFoundCode)
    },

    async getGroupProfile(groupID) {
      const group = await getGroup(groupID)
      return group && toGroup(group)
    },
    async getGroupMemberList(groupID) {
      if (!(await getGroup(groupID))) return []
      const pendingReply = chat.getGroupMemberList({ groupID, count: 100, offset: 0 })
      const { memberList } = await awaitSdkReply<{ memberList: GroupMember[] }>(pendingReply)
      return memberList.map(({ userID, nick, avatar }) => ({ userID, nick, avatar }))
    },
    async setMessageRemindType(groupID, type) {
      const messageRemindType =
        type === 'AcceptNotNotify' ? TYPES.MSG_REMIND_ACPT_NOT_NOTE : TYPES.MSG_REMIND_ACPT_AND_NOTE
      await awaitSdkReply(chat.setMessageRemindType({ groupID, messageRemindType }))
    },
    async addGroupMember(groupID, userIDList) {
      const { successUserIDList, existedUserIDList } = await awaitSdkReply<{
        successUserIDList: string[]
        existedUserIDList: string[]
      }>(chat.addGroupMember({ groupID, userIDList }))
      // The SDK reports success even if no person could be added, so the returned lists are checked.
      if (!successUserIDList.length && !existedUserIDList.length) throw new ReplyError('')
    },
    async quitGroup(groupID) {
      await awaitSdkReply(chat.quitGroup(groupID))
    },

    async getFriendList() {
      await withTimeout(friends)
      return (await awaitSdkReply<Friend[]>(chat.getFriendList())).map(toFriend)
    },
    async getFriendProfile(userID) {
      await withTimeout(friends)
      const pendingReply = chat.getFriendProfile({ userIDList: [userID] })
      const [friend] = (await awaitSdkReply<{ friendList: Friend[] }>(pendingReply)).friendList
      return friend && toFriend(friend)
    },
    async getUserProfile(userID) {
      const [profile] =
        (await awaitSdkReplyIfFound<Profile[]>(
          chat.getUserProfile({ userIDList: [userID] }),
          ...userNotFoundCodes,
        )) ?? []
      return profile && toPerson(profile)
    },
    async addFriend(userID) {
      const type = TYPES.SNS_ADD_TYPE_BOTH
      await awaitSdkReply(chat.addFriend({ to: userID, source: 'AddSource_Type_APP', type }))
    },
    async getFriendApplicationList() {
      await withTimeout(applications)
      const { friendApplicationList } = await awaitSdkReply<{ friendApplicationList: FriendApplication[] }>(
        chat.getFriendApplicationList(),
      )
      // The SDK's list also contains requests that the user has sent, so only received requests are returned.
      return friendApplicationList
        .filter(({ type, userID }) => type === TYPES.SNS_APPLICATION_SENT_TO_ME && !accepted.has(userID))
        .map(({ userID, nick, avatar, wording }) => ({ userID, nick, avatar, wording }))
    },
    async acceptFriendApplication(userID) {
      const type = TYPES.SNS_APPLICATION_AGREE_AND_ADD
      await awaitSdkReply(chat.acceptFriendApplication({ userID, remark: '', type }))
      accepted.add(userID)
    },
    async setFriendApplicationRead() {
      await awaitSdkReply(chat.setFriendApplicationRead())
    },
  }
}

const toFriend = ({ userID, remark, profile }: Friend) => ({
  userID,
  remark,
  profile: profile && toPerson(profile),
})
