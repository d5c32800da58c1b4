import { is } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { HealthFileTemplate } from './healthFile'

/** 1 is an entry of the diary, 2 an adverse event. */
export type DiaryEntryType = 1 | 2

export interface DiaryReply {
  replyUser: string
  content?: string | null
  images?: string[] | null
}

export interface DiaryEntry {
  id: string
  nickname?: string | null
  createTime?: string | null
  content?: string | null
  images?: string[] | null
  replies?: DiaryReply[] | null
}

/** What a person reports regularly. */
export interface SelfReportTask extends HealthFileTemplate {
  id: string
  /** 0 at any time, 1 daily, 2 weekly, 3 monthly. */
  remindFrequency: Code
  /** Done in the time that was asked for. */
  reported?: Switch
}

/** By their `remindFrequency`. */
const groupTitles = ['不定时上报', '今天待上报', '本周上报', '本月上报']

/** What is to be reported, by how often; other frequencies are not shown. */
export const groupSelfReportTasksByFrequency = (
  templates: readonly SelfReportTask[],
): { title: string; templates: SelfReportTask[] }[] =>
  groupTitles
    .map((title, at) => ({
      title,
      templates: templates.filter(({ remindFrequency }) => is(remindFrequency, at)),
    }))
    .filter((group) => group.templates.length > 0)
