import { is } from '@/common/codes'
import type { ExhType, LessonMedium } from './lesson'

/** Where each kind has what it cannot do without. */
const fields = { 1: 'info', 2: 'audio_url', 3: 'video_url', 4: 'zhibo_url' } as const satisfies Record<
  ExhType,
  keyof LessonMedium
>

const kinds: ExhType[] = [1, 2, 3, 4]

/** Whatever says nothing else is a video. */
export const kindOf = ({ exh_type }: LessonMedium): ExhType => kinds.find((kind) => is(exh_type, kind)) ?? 3

/** The address, or the text, that learners get. */
export const contentOf = (medium: LessonMedium): string => medium[fields[kindOf(medium)]] ?? ''

/** The fields of the other kinds are for nobody. */
export const ownField = (medium: LessonMedium) => ({ [fields[kindOf(medium)]]: contentOf(medium) })

type Words = Readonly<Record<ExhType, string>>

export const courseWords: Words = {
  1: '请编辑课程图文详情',
  2: '请上传课程音频',
  3: '请上传课程视频',
  4: '请生成推送地址',
}

export const childLessonWords: Words = {
  1: '请添加课程图文信息',
  2: '请上传音频文件',
  3: '请上传视频文件',
  4: '请生成直播流',
}

/** For `useValidation`: the rows of `<LessonMedia>` bear these names. */
export const missingMedium = (medium: LessonMedium, errors: Words) => ({
  [fields[kindOf(medium)]]: !contentOf(medium) && errors[kindOf(medium)],
})
