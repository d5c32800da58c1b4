import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { MediumType, LessonMedium } from './course'

/** Name of the field that holds the content of each type of medium. */
const contentFields = { 1: 'info', 2: 'audio_url', 3: 'video_url', 4: 'zhibo_url' } as const satisfies Record<
  MediumType,
  keyof LessonMedium
>

const mediumTypes: MediumType[] = [1, 2, 3, 4]

/** Returns the type of a medium. A missing or unknown type counts as video. */
export const mediumType = ({ exh_type }: LessonMedium): MediumType =>
  mediumTypes.find((kind) => is(exh_type, kind)) ?? 3

/** Returns the address of the file or stream, or the text of an article. */
export const mediumContent = (medium: LessonMedium): string => medium[contentFields[mediumType(medium)]] ?? ''

/** Returns only the content of the selected type. Content that was entered for other types isn't sent. */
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

/** Returns an error if the content is missing. The error's key is the name of the form row in `<LessonMedia>`. */
export const validateMedium = (medium: LessonMedium, errors: MissingMediumErrors): FieldErrors => ({
  [contentFields[mediumType(medium)]]: !mediumContent(medium) && errors[mediumType(medium)],
})
