/*
 * Implements the messenger interface with REST requests and one stream of server events. `login`
 * opens the stream, which delivers conversations and new messages to the listeners until `logout`
 * or another login stops it. The other methods are single requests through `requestMessaging`,
 * except sending a file, which uploads it first. Missing replies become `undefined` or empty
 * lists, so callers don't have to handle `null`. The stream's stop function and the links of
 * uploaded files are the state kept between calls.
 */
import { restRequest } from '@/api/clients/rest'
import { ReplyError, unwrap } from '@/api/reply'
import { neverResolve } from '@/api/requestContext'
import { uploadImg } from '@/api/uploads'
import { queryText } from '@/common/query'
import { config } from '@/config'
import { localFile } from '@/platform/http'
import { listenToServerEvents } from '@/platform/serverEvents'
import { currentLoginNumber } from '@/store/service'
import type { ChatMessage, Conversation, Friend, FriendApplication, Person } from '../records/chat'
import { mediaContent } from './mediaContent'
import type { MessengerListeners, Messenger } from './messenger'

interface ServerEvent {
  /** True in the first event after each new connection. */
  ready?: boolean
  /**
   * Required in every event, unlike `messages`: `hear` passes it on without a check.
   */
  conversations: Conversation[]
  messages?: ChatMessage[]
}

/**
 * Sends the data of a DELETE request as `params` and that of other methods as `data`. `Data`
 * defaults to `null` for requests whose reply isn't used.
 */
const requestMessaging = async <Data = null>(method: string, name: string, data?: object) =>
  unwrap(
    restRequest<Data>({
      url: `${config.endpoints.chats}/${name}`,
      method,
      ...(method === 'DELETE' ? { params: data } : { data }),
      quiet: true,
    }),
  )

/** Creates a chat client that uses the app's own back end, for deployments without an account at the cloud chat service. */
export function createRestBackEndMessenger(): Messenger {
  // Closes the current event stream. It does nothing at first, so that `logout` and the first
  // `login` can call it without a check.
  let stop = () => {}
  /** Links of uploaded files whose messages haven't been sent yet, by the key of the message. A retry uses them again. */
  const uploaded = new Map<string, string>()
  return {
    // The promise settles with the stream's first outcome: the first event resolves it, and an end
    // before any event rejects it.
    login: ({ userID, userSig }, listeners: MessengerListeners) =>
      new Promise((resolve, reject) => {
        // Decides who learns about the end of the stream. Once the promise has resolved, rejecting
        // it would have no effect, so later ends go to `listeners.ended`.
        let isSignedIn = false
        const address = `${config.basePath}${config.endpoints.chats}/stream?${queryText({ userID, userSig })}`
        // Runs for each event, also after the login, when `resolve` no longer does anything.
        // `ready` is reported last, so the listeners already have the conversations and messages
        // of that event.
        const hear = ({ ready, conversations, messages }: ServerEvent) => {
          listeners.conversations(conversations)
          if (messages) listeners.messages(messages)
          if (ready) listeners.ready()
          isSignedIn = true
          resolve()
        }
        // A repeated login must close the earlier stream first, or both would report to listeners.
        stop()
        stop = listenToServerEvents(address, hear, () =>
          isSignedIn ? listeners.ended({ hasRunOut: true }) : reject(new ReplyError('')),
        )
      }),
    async logout() {
      stop()
    },
    async updateMyProfile(profile) {
      await requestMessaging('PUT', 'person', profile)
    },

    getConversationProfile: async (conversationID) =>
      (await requestMessaging<Conversation | null>('GET', 'conversation', { conversationID })) ?? undefined,
    async getMessageList(params) {
      const page = await requestMessaging<{ messages?: ChatMessage[] | null; next?: string | null } | null>(
        'GET',
        'messages',
        params,
      )
      // Without `next` there is no further page to request.
      return { messages: page?.messages ?? [], next: page?.next ?? undefined }
    },
    async setMessageRead(conversationID) {
      await requestMessaging('PUT', 'read', { conversationID })
    },
    // Text is sent at once. For a file, the upload comes first and the message then carries its
    // link. If the upload succeeds but the POST fails, the link stays in `uploaded`, so a retry
    // with the same `key` skips the upload and only repeats the POST.
    async sendMessage({ conversationID, key, content, onProgress, signal }) {
      // Must be read before the upload is awaited, because it is compared with the number
      // afterwards.
      const login = currentLoginNumber()
      let written = content
      if ('file' in content) {
        const options = { quiet: true, onProgress, signal }
        const link = uploaded.get(key) ?? (await uploadImg(localFile(content.file), options))
        uploaded.set(key, link)
        written = mediaContent(link, content)
        // The installed app doesn't report the progress. From 100 % on, the user can't cancel the message.
        onProgress?.(100)
      }
      // If another user has signed in during the upload, the message must not be sent in the new user's name.
      if (login !== currentLoginNumber()) return neverResolve()
      const sent = await requestMessaging<ChatMessage>('POST', 'messages', {
        conversationID,
        key,
        ...written,
      })
      // Reached only when the POST has succeeded. Deleting the link earlier would make a retry
      // upload the file again.
      uploaded.delete(key)
      return sent
    },
    async pinConversation(conversationID, isPinned) {
      await requestMessaging('PUT', 'conversation', { conversationID, isPinned })
    },
    async deleteConversation(conversationID) {
      await requestMessaging('DELETE', 'conversation', { conversationID })
    },

    // Reads the group from its conversation, e.g. `GROUP7` for the group 7. A missing conversation
    // and one without a group profile both give `undefined`.
    getGroupProfile: async (groupID) =>
      (
        await requestMessaging<Conversation | null>('GET', 'conversation', {
          conversationID: `GROUP${groupID}`,
        })
      )?.groupProfile ?? undefined,
    getGroupMemberList: async (groupID) =>
      (await requestMessaging<Person[] | null>('GET', 'members', { groupID })) ?? [],
    // This back end stores a yes/no value instead of the type: `AcceptNotNotify` becomes true,
    // anything else false.
    async setMessageRemindType(groupID, type) {
      await requestMessaging('PUT', 'conversation', {
        conversationID: `GROUP${groupID}`,
        isMuted: type === 'AcceptNotNotify',
      })
    },
    async addGroupMember(groupID, userIDList) {
      await requestMessaging('POST', 'members', { groupID, userIDList })
    },
    async quitGroup(groupID) {
      await requestMessaging('DELETE', 'members', { groupID })
    },

    getFriendList: async () => (await requestMessaging<Friend[] | null>('GET', 'friends')) ?? [],
    // Makes the same request as `getUserProfile` and wraps the person in a friend record, which
    // has no `remark`.
    async getFriendProfile(userID) {
      const profile = await requestMessaging<Person | null>('GET', 'person', { userID })
      return profile ? { userID, profile } : undefined
    },
    getUserProfile: async (userID) =>
      (await requestMessaging<Person | null>('GET', 'person', { userID })) ?? undefined,
    async addFriend(userID) {
      await requestMessaging('POST', 'friends', { userID })
    },
    getFriendApplicationList: async () =>
      (await requestMessaging<FriendApplication[] | null>('GET', 'applications')) ?? [],
    async acceptFriendApplication(userID) {
      await requestMessaging('PUT', 'applications', { userID })
    },
    // Does nothing, because this back end doesn't store which friend requests are unread.
    async setFriendApplicationRead() {},
  }
}
