import type TencentCloudChat from '@tencentcloud/chat'
import type { CustomMessagePayload } from '../../records/chat'

/** The texts behind the SDK's names for kinds of messages. */
export type Kind = Extract<`${TencentCloudChat.TYPES}`, `TIM${string}Elem`>

interface Member {
  userID: string
  nick?: string
}

/** What has happened in a group, and to whom. */
export interface GroupTip {
  operationType: number
  operatorID?: string
  operatorInfo?: Partial<Member>
  userIDList?: string[]
  memberList?: Member[]
  newGroupProfile?: { groupName?: string; name?: string; notification?: string }
}

/** What a group has to tell somebody who may not be in it. */
export interface GroupNotice {
  operationType: number
  operatorID?: string
  groupProfile?: { name?: string; groupID?: string }
}

/**
 * What stands in a message of each kind, as far as it is drawn. Beside an address for drawing, which in the user's own messages
 * lies in this web view's memory, stands the one on the web.
 */
export interface Payloads {
  TIMTextElem: { text: string }
  /** The picture as it was sent comes first. */
  TIMImageElem: { imageInfoArray: { url?: string; imageUrl?: string; width?: number; height?: number }[] }
  TIMSoundElem: { url?: string; remoteAudioUrl?: string; second: number }
  TIMVideoFileElem: { videoUrl?: string; remoteVideoUrl?: string; thumbUrl?: string; remoteThumbUrl?: string }
  TIMLocationElem: { description: string; longitude: number; latitude: number }
  TIMCustomElem: CustomMessagePayload
  TIMGroupTipElem: GroupTip
  TIMGroupSystemNoticeElem: GroupNotice
}
