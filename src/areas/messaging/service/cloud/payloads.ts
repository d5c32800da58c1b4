import type TencentCloudChat from '@tencentcloud/chat'
import type { CustomMessagePayload } from '../../records/chat'

/** Names of the SDK's message types, e.g. "TIMTextElem". */
export type Kind = Extract<`${TencentCloudChat.TYPES}`, `TIM${string}Elem`>

interface Member {
  userID: string
  nick?: string
}

/** Event in a chat group, e.g. a new member. */
export interface GroupTip {
  operationType: number
  operatorID?: string
  operatorInfo?: Partial<Member>
  userIDList?: string[]
  memberList?: Member[]
  newGroupProfile?: { groupName?: string; name?: string; notification?: string }
}

/** Personal notice about a chat group, e.g. that a request to join was refused. */
export interface GroupNotice {
  operationType: number
  operatorID?: string
  groupProfile?: { name?: string; groupID?: string }
}

/**
 * Payloads of the SDK's message types, with the fields that the app uses.
 * Pictures, sounds and videos have two URLs. In the user's own messages, the first URL is local and the second one is on the web.
 */
export interface Payloads {
  TIMTextElem: { text: string }
  /** The first picture in the list is the original. */
  TIMImageElem: { imageInfoArray: { url?: string; imageUrl?: string; width?: number; height?: number }[] }
  TIMSoundElem: { url?: string; remoteAudioUrl?: string; second: number }
  TIMVideoFileElem: { videoUrl?: string; remoteVideoUrl?: string; thumbUrl?: string; remoteThumbUrl?: string }
  TIMLocationElem: { description: string; longitude: number; latitude: number }
  TIMCustomElem: CustomMessagePayload
  TIMGroupTipElem: GroupTip
  TIMGroupSystemNoticeElem: GroupNotice
}
