import { restRequest } from '@/api/clients/rest'
import { Refused, unwrap } from '@/api/reply'
import { unanswered } from '@/api/requestContext'
import { uploadImg } from '@/api/uploads'
import { queryText } from '@/common/query'
import { config } from '@/config'
import { localFile } from '@/platform/http'
import { listen } from '@/platform/stream'
import { currentLogin } from '@/store/service'
import type { ChatMessage, Conversation, Friend, FriendApplication, Person } from '../records/chat'
import { contentAt } from './contentAt'
import type { Heard, Messenger } from './messenger'

interface Event {
  /** Stands in the first one after each connection. */
  ready?: boolean
  conversations: Conversation[]
  messages?: ChatMessage[]
}

const ask = async <Data = null>(method: string, name: string, data?: object) =>
  unwrap(
    restRequest<Data>({
      url: `/message/im/${name}`,
      method,
      ...(method === 'DELETE' ? { params: data } : { data }),
      quiet: true,
    }),
  )

/** Messages that the app's own back end carries, for deployments without an account at the messaging service. */
export function createBackEndMessenger(): Messenger {
  let stop = () => {}
  return {
    login: ({ userID, userSig }, listeners: Heard) =>
      new Promise((resolve, reject) => {
        let isSignedIn = false
        const address = `${config.basePath}/message/im/stream?${queryText({ userID, userSig })}`
        const hear = ({ ready, conversations, messages }: Event) => {
          listeners.conversations(conversations)
          if (messages) listeners.messages(messages)
          if (ready) listeners.ready()
          isSignedIn = true
          resolve()
        }
        stop()
        stop = listen(address, hear, () => (isSignedIn ? listeners.ended(true) : reject(new Refused(''))))
      }),
    async logout() {
      stop()
    },
    async updateMyProfile(profile) {
      await ask('PUT', 'person', profile)
    },

    getConversationProfile: async (conversationID) =>
      (await ask<Conversation | null>('GET', 'conversation', { conversationID })) ?? undefined,
    async getMessageList(asked) {
      const page = await ask<{ messages?: ChatMessage[] | null; next?: string | null } | null>(
        'GET',
        'messages',
        asked,
      )
      return { messages: page?.messages ?? [], next: page?.next ?? undefined }
    },
    async setMessageRead(conversationID) {
      await ask('PUT', 'read', { conversationID })
    },
    async sendMessage({ conversationID, key, content, onProgress }) {
      const login = currentLogin()
      const written =
        'payload' in content
          ? content
          : contentAt(
              await uploadImg(localFile(content.file), { loadingText: '', quiet: true, onProgress }),
              content,
            )
      // Whoever has signed in meanwhile would send it in his name.
      if (login !== currentLogin()) return unanswered()
      return ask<ChatMessage>('POST', 'messages', { conversationID, key, ...written })
    },
    async pinConversation(conversationID, isPinned) {
      await ask('PUT', 'conversation', { conversationID, isPinned })
    },
    async deleteConversation(conversationID) {
      await ask('DELETE', 'conversation', { conversationID })
    },

    getGroupProfile: async (groupID) =>
      (await ask<Conversation | null>('GET', 'conversation', { conversationID: `GROUP${groupID}` }))
        ?.groupProfile ?? undefined,
    getGroupMemberList: async (groupID) => (await ask<Person[] | null>('GET', 'members', { groupID })) ?? [],
    async setMessageRemindType(groupID, type) {
      await ask('PUT', 'conversation', {
        conversationID: `GROUP${groupID}`,
        isMuted: type === 'AcceptNotNotify',
      })
    },
    async addGroupMember(groupID, userIDList) {
      await ask('POST', 'members', { groupID, userIDList })
    },
    async quitGroup(groupID) {
      await ask('DELETE', 'members', { groupID })
    },

    getFriendList: async () => (await ask<Friend[] | null>('GET', 'friends')) ?? [],
    async getFriendProfile(userID) {
      const profile = await ask<Person | null>('GET', 'person', { userID })
      return profile ? { userID, profile } : undefined
    },
    getUserProfile: async (userID) => (await ask<Person | null>('GET', 'person', { userID })) ?? undefined,
    async addFriend(userID) {
      await ask('POST', 'friends', { userID })
    },
    getFriendApplicationList: async () =>
      (await ask<FriendApplication[] | null>('GET', 'applications')) ?? [],
    async acceptFriendApplication(userID) {
      await ask('PUT', 'applications', { userID })
    },
    // Nothing counts them.
    async setFriendApplicationRead() {},
  }
}
