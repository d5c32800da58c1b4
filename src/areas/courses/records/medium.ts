import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MediumType, LessonMedium } from './course'

/** Where each kind has what it cannot do without. */
const contentFields = { 1: 'info', 2: 'audio_url', 3: 'video_url', 4: 'zhibo_url' } as const satisfies Record<
  MediumType,
  keyof LessonMedium
>

const mediumTypes: MediumType[] = [1, 2, 3, 4]

/** Whatever says nothing else is a video. */
export const mediumType = ({ exh_type }: LessonMedium): MediumType =>
  mediumTypes.find((kind) => is(exh_type, kind)) ?? 3

/** The address, or the text, that learners get. */
export const mediumContent = (medium: LessonMedium): string => medium[contentFields[mediumType(medium)]] ?? ''

/** The fields of the other kinds are for nobody. */
export const toMediumContentPayload = (medium: LessonMedium): { [x: string]: string } => ({
  [contentFields[mediumType(medium)]]: mediumContent(medium),
})

type MissingMediumErrors = Readonly<Record<MediumType, string>>

export const courseMediumErrors: MissingMediumErrors = {
  1: '请编辑课程图文详情',
  2: '请上传课程音频',
  3: '请上传课程视频',
  4: '请生成推送地址',
}

export const lessonMediumErrors: MissingMediumErrors = {
  1: '请添加课程图文信息',
  2: '请上传音频文件',
  3: '请上传视频文件',
  4: '请生成直播流',
}

/** For `useValidation`: the rows of `<LessonMedia>` bear these names. */
export const validateMedium = (medium: LessonMedium, errors: MissingMediumErrors): FieldErrors => ({
  [contentFields[mediumType(medium)]]: !mediumContent(medium) && errors[mediumType(medium)],
})
