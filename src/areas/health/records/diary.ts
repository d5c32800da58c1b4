import { is } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'
import type { HealthFileTemplate } from './healthFile'

/** 1: diary entry, 2: adverse event. */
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

/** Form in which a person reports on their health regularly. */
export interface SelfReportTask extends HealthFileTemplate {
  id: string
  /** 0: at any time, 1: daily, 2: weekly, 3: monthly. */
  remindFrequency: Code
  /** Whether the person has filled in the form during the requested period. */
  reported?: Switch
}

/** Titles for the groups of reporting forms, by `remindFrequency`. */
const groupTitles = ['不定时上报', '今天待上报', '本周上报', '本月上报']

/** Groups the reporting forms by frequency. Forms with an unknown frequency are left out. */
export const groupSelfReportTasksByFrequency = (
  templates: readonly SelfReportTask[],
): { title: string; templates: SelfReportTask[] }[] =>
  groupTitles
    .map((title, at) => ({
      title,
      templates: templates.filter(({ remindFrequency }) => is(remindFrequency, at)),
    }))
    .filter((group) => group.templates.length > 0)
