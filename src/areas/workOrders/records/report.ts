import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { Voice } from '@/components/forms/VoiceRow.vue'
import { edition, workerTitle } from './edition'
import type { Edition } from './edition'
import { parseList } from './parseList'
import type { SerializedList } from './parseList'
import type { StoredPart } from './part'

/** A worker's report about an order. */
export interface WorkReport {
  /** 1: start, 2: progress, 3: end of the service. */
  type: Code
  add_time?: string | null
  /** Place from which the worker sent the report. */
  address?: string | null
  img_url?: SerializedList<string>
  video_url?: SerializedList<string>
  goods_list?: SerializedList<StoredPart>
  comment?: string | null
  describe?: string | null
  memo?: string | null
  audio_url?: string | null
  audio_duration?: Code | null
  /** Pictures of the acceptance forms that the customer has signed. */
  acceptance_image?: SerializedList<string>
}

/** Returns the texts of a work report by label. The final report has other fields than the earlier reports. */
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

/** Converts a voice message to the fields that a work report needs. */
export const toVoicePayload = (voice: Voice | undefined) => ({
  audio_duration: voice?.times ?? 0,
  audio_url: voice?.url ?? '',
})

/** Returns the parts in a work report. Leaves out the empty part that the app sends if no parts were used. */
export const reportedParts = ({ goods_list }: WorkReport): StoredPart[] =>
  parseList(goods_list).filter(
    ({ name, brand, model, imgList }) => name || brand || model || parseList(imgList).length,
  )

export const placeLabel = edition.isRepair ? `${workerTitle}当前位置` : '签到地址'
