import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Voice } from '@/components/forms/VoiceRow.vue'
import { edition, workerTitle } from './edition'
import type { Edition } from './edition'
import { parseList } from './parseList'
import type { SerializedList } from './parseList'
import type { StoredPart } from './part'

/** What a worker has reported about an order. */
export interface WorkReport {
  /** 3: the end of the service. */
  type: Code
  add_time?: string | null
  /** Where he was. */
  address?: string | null
  img_url?: SerializedList<string>
  video_url?: SerializedList<string>
  goods_list?: SerializedList<StoredPart>
  comment?: string | null
  describe?: string | null
  memo?: string | null
  audio_url?: string | null
  audio_duration?: Code | null
  /** The sheets that the customer has signed. */
  acceptance_image?: SerializedList<string>
}

/** What a report says in words, before and after what it says aloud. The end has other texts than what went before it. */
export function reportTexts(
  { type, comment, describe, memo }: WorkReport,
  { isRepair }: Edition = edition,
): { [x: string]: string | null | undefined } {
  const isEnd = is(type, 3)
  return {
    [isRepair ? '故障描述及处理措施描述' : '问题描述']: isEnd ? '' : comment,
    [isRepair ? '工作内容及完成情况' : '过程描述']: isEnd ? describe : '',
    [isRepair ? '待处理问题' : '其他备注']: isEnd ? memo : '',
  }
}

/** What a worker has said about his work, as a report carries it. */
export const toVoicePayload = (voice: Voice | undefined) => ({
  audio_duration: voice?.times ?? 0,
  audio_url: voice?.url ?? '',
})

/** Forms send an empty part where none was typed in. */
export const reportedParts = ({ goods_list }: WorkReport): StoredPart[] =>
  parseList(goods_list).filter(
    ({ name, brand, model, imgList }) => name || brand || model || parseList(imgList).length,
  )

export const placeLabel = edition.isRepair ? `${workerTitle}当前位置` : '签到地址'
