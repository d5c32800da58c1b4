import { runWithoutErrorMessages } from '@/api/requestContext'
import { log } from '@/platform/log'
import { jpushMessage } from '../api/messages'
import type { Group } from '../records/chat'
import { init } from './initIm'
import type { OutgoingContent } from './messenger'
import { buildOwnMessagingProfile } from './syncUserInfo'

/**
 * Sends the delivery rider a push notification about a new message in the order's group chat, because the rider's app learns
 * about new messages only from push notifications. Errors are only logged.
 */
export async function sendPushToRider({ groupID, name }: Group, content: OutgoingContent): Promise<void> {
  try {
    const service = await runWithoutErrorMessages(init)
    const members = await service.getGroupMemberList(groupID)
    const rider = members.find(({ userID }) => userID.includes('motor'))
    if (!rider) return
    const { nick } = await buildOwnMessagingProfile()
    const alert = {
      userIds: [rider.userID],
      alert: 'payload' in content && content.type === 'text' ? content.payload.text : undefined,
      title: nick ?? '',
      extras: { message: { conversationID: `GROUP${groupID}`, name: name || groupID } },
    }
    await runWithoutErrorMessages(() => jpushMessage(alert))
  } catch (error) {
    log('messages', 'push alert not sent', (error as Error).message)
  }
}
