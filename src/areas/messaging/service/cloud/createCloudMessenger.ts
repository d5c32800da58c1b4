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
import { Refused } from '@/api/reply'
import { Failure } from '@/platform/failure'
import { groupIn } from '../../records/conversation'
import { inTime } from '../inTime'
import type { Messenger } from '../messenger'
import { answerOf, ifThere } from './answers'
import { conversationOf, groupOf, personOf } from './conversations'
import { messageOf } from './messages'
import { readPage } from './reading'
import { sendMessage } from './sending'
import { open, signIn, signOut } from './signIn'

const { EVENT, TYPES } = TencentCloudChat

/** Codes with which the service says that there is no such thing. */
const noConversation = 2500
const nobody = [2501, 40003, 70107]
const noGroup = [10010, 10015]

/** The outside messaging service, with the account that the deployment has there. */
export function createCloudMessenger(): Messenger {
  let chat!: ChatSDK
  let hasLeft = false
  /** The SDK reads both lists after the log-in. Until then it says that they are empty. */
  let friends: Promise<void>
  let applications: Promise<void>
  const firstTime = (event: string) => new Promise<void>((resolve) => chat.on(event, () => resolve()))
  /** Their applications stay in the SDK's list for a while. */
  const accepted = new Set<string>()

  /** Of a group that the SDK hasn't been asked for, it may not know yet that the user is in it. */
  const getGroup = async (groupID: string) =>
    (await ifThere<{ group: Group }>(chat.getGroupProfile({ groupID }), ...noGroup))?.group

  return {
    async login(identity, listeners) {
      const opened = await open(() => !hasLeft)
      if (!opened) throw new Failure('login:fail left')
      chat = opened
      friends = firstTime(EVENT.FRIEND_LIST_UPDATED)
      applications = firstTime(EVENT.FRIEND_APPLICATION_LIST_UPDATED)
      await signIn(chat, identity, listeners)
    },
    async logout() {
      hasLeft = true
      if (chat) await signOut(chat)
    },
    async updateMyProfile({ location, ...shown }) {
      await answerOf(chat.updateMyProfile(shown))
      // The service takes 16 bytes of it, and of a profile with more nothing at all.
      if (location !== undefined) await answerOf(chat.updateMyProfile({ location }))
    },

    async getConversationProfile(conversationID) {
      const groupID = groupIn(conversationID)
      if (groupID && !(await getGroup(groupID))) return undefined
      const asked = chat.getConversationProfile(conversationID)
      const found = await ifThere<{ conversation: Conversation }>(asked, ...nobody)
      return found && conversationOf(found.conversation)
    },
    async getMessageList({ conversationID, next }) {
      const page = await readPage(chat, conversationID, next)
      return { ...page, messages: page.messages.map(messageOf) }
    },
    async setMessageRead(conversationID) {
      await answerOf(chat.setMessageRead({ conversationID }))
    },
    sendMessage: (sent) => sendMessage(chat, sent),
    async pinConversation(conversationID, isPinned) {
      await answerOf(chat.pinConversation({ conversationID, isPinned }))
    },
    async deleteConversation(conversationID) {
      const options = { conversationIDList: [conversationID], clearHistoryMessage: false }
      // That of a group which the user has left is gone already.
      await ifThere(chat.deleteConversation(options), noConversation)
    },

    async getGroupProfile(groupID) {
      const group = await getGroup(groupID)
      return group && groupOf(group)
    },
    async getGroupMemberList(groupID) {
      if (!(await getGroup(groupID))) return []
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
      await inTime(friends)
      return (await answerOf<Friend[]>(chat.getFriendList())).map(friendOf)
    },
    async getFriendProfile(userID) {
      await inTime(friends)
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
      await inTime(applications)
      const { friendApplicationList } = await answerOf<{ friendApplicationList: FriendApplication[] }>(
        chat.getFriendApplicationList(),
      )
      // Those that the user has sent himself stand there, too.
      return friendApplicationList
        .filter(({ type, userID }) => type === TYPES.SNS_APPLICATION_SENT_TO_ME && !accepted.has(userID))
        .map(({ userID, nick, avatar, wording }) => ({ userID, nick, avatar, wording }))
    },
    async acceptFriendApplication(userID) {
      const type = TYPES.SNS_APPLICATION_AGREE_AND_ADD
      await answerOf(chat.acceptFriendApplication({ userID, remark: '', type }))
      accepted.add(userID)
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
