import TencentCloudChat from '@tencentcloud/chat'
import type {
  ChatSDK,
  Conversation,
  Friend,
  FriendApplication,
  Group,
  GroupMember,
  Message,
  Profile,
} from '@tencentcloud/chat'
import { Refused } from '@/api/reply'
import { Failure } from '@/platform/failure'
import type { Messenger } from '../messenger'
import { answerOf, ifThere } from './answers'
import { conversationOf, groupOf, personOf } from './conversations'
import { messageOf } from './messages'
import { createSender } from './sending'
import { open, signIn, signOut } from './signIn'

const { TYPES } = TencentCloudChat

/** Codes with which the service says that there is no such thing. */
const noConversation = 2500
const nobody = [2501, 40003, 70107]
const noGroup = [10010, 10015]

/** The outside messaging service, with the account that the deployment has there. */
export function createCloudMessenger(): Messenger {
  let chat!: ChatSDK
  let hasLeft = false
  let sendMessage: Messenger['sendMessage']
  return {
    async login(identity, heard) {
      const opened = await open(() => !hasLeft)
      if (!opened) throw new Failure('login:fail left')
      chat = opened
      sendMessage = createSender(chat)
      await signIn(chat, identity, heard)
    },
    async logout() {
      hasLeft = true
      if (chat) await signOut(chat)
    },
    async updateMyProfile(profile) {
      await answerOf(chat.updateMyProfile(profile))
    },

    async getConversationProfile(conversationID) {
      const asked = chat.getConversationProfile(conversationID)
      const found = await ifThere<{ conversation: Conversation }>(asked, ...nobody, ...noGroup)
      return found && conversationOf(found.conversation)
    },
    async getMessageList({ conversationID, next }) {
      const { messageList, nextReqMessageID, isCompleted } = await answerOf<{
        messageList: Message[]
        nextReqMessageID?: string
        isCompleted: boolean
      }>(chat.getMessageList({ conversationID, nextReqMessageID: next }))
      // The SDK keeps those that have failed; the outbox shows them.
      const written = messageList.filter(({ status, isDeleted }) => status === 'success' && !isDeleted)
      return {
        messages: written.map(messageOf),
        next: isCompleted ? undefined : nextReqMessageID || undefined,
      }
    },
    async setMessageRead(conversationID) {
      await answerOf(chat.setMessageRead({ conversationID }))
    },
    sendMessage: (sent) => sendMessage(sent),
    async pinConversation(conversationID, isPinned) {
      await answerOf(chat.pinConversation({ conversationID, isPinned }))
    },
    async deleteConversation(conversationID) {
      const options = { conversationIDList: [conversationID], clearHistoryMessage: false }
      // That of a group which the user has left is gone already.
      await ifThere(chat.deleteConversation(options), noConversation)
    },

    async getGroupProfile(groupID) {
      const found = await ifThere<{ group: Group }>(chat.getGroupProfile({ groupID }), ...noGroup)
      return found && groupOf(found.group)
    },
    async getGroupMemberList(groupID) {
      const asked = chat.getGroupMemberList({ groupID, count: 100, offset: 0 })
      const { memberList } = await answerOf<{ memberList: GroupMember[] }>(asked)
      return memberList.map(({ userID, nick, avatar }) => ({ userID, nick, avatar }))
    },
    async setMessageRemindType(groupID, type) {
      const messageRemindType =
        type === 'AcceptNotNotify' ? TYPES.MSG_REMIND_ACPT_NOT_NOTE : TYPES.MSG_REMIND_ACPT_AND_NOTE
      await answerOf(chat.setMessageRemindType({ groupID, messageRemindType }))
    },
    async addGroupMember(groupID, userIDList) {
      const { successUserIDList, existedUserIDList } = await answerOf<{
        successUserIDList: string[]
        existedUserIDList: string[]
      }>(chat.addGroupMember({ groupID, userIDList }))
      // It answers even so when nobody could be added.
      if (!successUserIDList.length && !existedUserIDList.length) throw new Refused('')
    },
    async quitGroup(groupID) {
      await answerOf(chat.quitGroup(groupID))
    },

    async getFriendList() {
      const friends = await answerOf<Friend[]>(chat.getFriendList())
      return friends.map(friendOf)
    },
    async getFriendProfile(userID) {
      const asked = chat.getFriendProfile({ userIDList: [userID] })
      const [friend] = (await answerOf<{ friendList: Friend[] }>(asked)).friendList
      return friend && friendOf(friend)
    },
    async getUserProfile(userID) {
      const [profile] =
        (await ifThere<Profile[]>(chat.getUserProfile({ userIDList: [userID] }), ...nobody)) ?? []
      return profile && personOf(profile)
    },
    async addFriend(userID) {
      const type = TYPES.SNS_ADD_TYPE_BOTH
      await answerOf(chat.addFriend({ to: userID, source: 'AddSource_Type_APP', type }))
    },
    async getFriendApplicationList() {
      const { friendApplicationList } = await answerOf<{ friendApplicationList: FriendApplication[] }>(
        chat.getFriendApplicationList(),
      )
      // Those that the user has sent himself stand there, too.
      return friendApplicationList
        .filter(({ type }) => type === TYPES.SNS_APPLICATION_SENT_TO_ME)
        .map(({ userID, nick, avatar, wording }) => ({ userID, nick, avatar, wording }))
    },
    async acceptFriendApplication(userID) {
      const type = TYPES.SNS_APPLICATION_AGREE_AND_ADD
      await answerOf(chat.acceptFriendApplication({ userID, remark: '', type }))
    },
    async setFriendApplicationRead() {
      await answerOf(chat.setFriendApplicationRead())
    },
  }
}

const friendOf = ({ userID, remark, profile }: Friend) => ({
  userID,
  remark,
  profile: profile && personOf(profile),
})
