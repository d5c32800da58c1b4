/*
 * Shows a changed setting at once, sends it to the chat service, and then loads the conversation
 * again. Both switches share one `settings` record and the same sequence of steps.
 */
import { useAction } from '@/components/requests/useAction'
import { useRecord } from '@/components/requests/useRecord'
import type { Loaded } from '@/components/requests/useRecord'
import { toast } from '@/platform/dialogs'
import type { Conversation } from '../../records/chat'
import { loadFromMessenger, init } from '../../service/initIm'
import type { Messenger } from '../../service/messenger'

/**
 * Loads the settings of a chat group (muted, pinned) and returns functions to change them. If a request fails, the switch changes
 * back.
 */
export function useGroupMuteAndPin(groupID: string): {
  settings: Readonly<Loaded<Conversation>>
  mute: (on: boolean) => Promise<void>
  pin: (on: boolean) => Promise<void>
} {
  // Group 12 becomes "GROUP12". Loading and pinning take this id, while muting takes the bare
  // `groupID`.
  const conversationID = `GROUP${groupID}`
  const settings = useRecord(() =>
    loadFromMessenger((service) => service.getConversationProfile(conversationID)),
  )

  const useSwitch = (
    changeFor: (on: boolean) => Partial<Conversation>,
    send: (service: Messenger, on: boolean) => Promise<void>,
  ) =>
    useAction(async (on: boolean) => {
      settings.change(changeFor(on))
      try {
        // `init` is awaited inside the `try`, so a failed start of the service also turns the
        // switch back.
        await send(await init(), on)
      } catch (error) {
        // Undoes by applying the opposite value, not a remembered one: a failed `mute(true)` sets
        // 'AcceptAndNotify'.
        settings.change(changeFor(!on))
        // Thrown again so that `useAction` receives the error and the success message is skipped.
        throw error
      }
      toast('更改成功')
      void settings.load()
    }).act

  const remindType = (isMuted: boolean) => (isMuted ? 'AcceptNotNotify' : 'AcceptAndNotify')
  return {
    settings,
    mute: useSwitch(
      (on) => ({ messageRemindType: remindType(on) }),
      (service, on) => service.setMessageRemindType(groupID, remindType(on)),
    ),
    pin: useSwitch(
      (isPinned) => ({ isPinned }),
      (service, on) => service.pinConversation(conversationID, on),
    ),
  }
}
