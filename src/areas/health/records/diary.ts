import { is } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { FileTemplate } from './customerFile'

/** 1 is an entry of the diary, 2 an adverse event. */
export type DynamicType = 1 | 2

export interface DynamicReply {
  replyUser: string
  content?: string | null
  images?: string[] | null
}

export interface CustomerDynamic {
  id: string
  nickname?: string | null
  createTime?: string | null
  content?: string | null
  images?: string[] | null
  replies?: DynamicReply[] | null
}

/** What a person reports regularly. */
export interface CollectTemplate extends FileTemplate {
  id: string
  /** 0 at any time, 1 daily, 2 weekly, 3 monthly. */
  remindFrequency: Code
  /** Done in the time that was asked for. */
  reported?: Switch
}

/** By their `remindFrequency`. */
const groups = ['不定时上报', '今天待上报', '本周上报', '本月上报']

/** What is to be reported, by how often; other frequencies are not shown. */
export const groupsOf = (templates: readonly CollectTemplate[]) =>
  groups
    .map((title, at) => ({
      title,
      templates: templates.filter(({ remindFrequency }) => is(remindFrequency, at)),
    }))
    .filter((group) => group.templates.length > 0)
