import type { FieldErrors } from '@/common/fieldErrors'
import type { SysUser } from '@/store/service'
import { isHtml, picturesOf, videoOf } from './post'
import type { Post } from './post'

/** What a teacher publishes, as it stands in its form. */
export interface CreationDraft {
  /** Nothing as long as the user has not said what it is to be. */
  kind: 'image' | 'video' | ''
  title: string
  /** HTML, or the plain text of a post that was written elsewhere. */
  content: string
  /** The first is the cover. Posts that were written elsewhere may have more. */
  imgs: string[]
  video: string
  /** Whether the video is higher than wide. */
  isUpright: boolean
  /** The ids of its topics. */
  topics: string[]
  /** The teacher's account as a consumer, when somebody else publishes for him. */
  creator: string
}

export const newCreation = (): CreationDraft => ({
  kind: '',
  title: '',
  content: '',
  imgs: [],
  video: '',
  isUpright: false,
  topics: [],
  creator: '',
})

/** A stored one shows its cover, also when it has a video. */
export const toCreationDraft = (post: Post): CreationDraft => ({
  kind: 'image',
  title: post.title ?? '',
  content: post.content ?? '',
  imgs: picturesOf(post),
  video: videoOf(post) ?? '',
  isUpright: false,
  topics: (post.topics ?? []).map(({ topic_id }) => String(topic_id)),
  creator: String(post.user_id ?? ''),
})

const SHORTEST_TITLE = 5

/** In the order in which the user is told. */
export const validateCreation = (
  { kind, title, content, imgs, video, creator }: CreationDraft,
  needsCreator: boolean,
): FieldErrors => ({
  video: kind === 'video' && !video && '请上传视频',
  cover: !imgs[0] && '请上传封面',
  title: [...title.trim()].length < SHORTEST_TITLE && '请输入至少5个字的标题',
  content: !content && '请编辑内容',
  creator: needsCreator && !creator && '请选择创作者',
})

/** A cover is chosen again in no time. The rest is work that nobody loses without a question. */
export const hasTextOrVideo = ({ title, content, video }: CreationDraft): boolean =>
  Boolean(title || content || video)

/** The post and its author's name and portrait, which the back end wants beside it, too. */
export function toCreationPayload(
  { title, content, imgs, video, topics }: CreationDraft,
  { nickName: user_name, avatar }: Pick<SysUser, 'nickName' | 'avatar'>,
  dynamic_id?: string,
) {
  const author = { user_name, headimg_url: avatar || '' }
  const post = {
    title,
    content,
    imgs,
    topic_ids: topics.join(','),
    ...author,
    ...(video && { video: [video] }),
    ...(dynamic_id && { dynamic_id }),
  }
  return { dynamic: JSON.stringify(post), ...author }
}

const escapeHtml = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;')

/** For the text editor, which would run the lines of a plain text together. */
export const toEditorHtml = (plainTextOrHtml: string): string =>
  isHtml(plainTextOrHtml) || !plainTextOrHtml
    ? plainTextOrHtml
    : plainTextOrHtml
        .split('\n')
        .map((line) => `<p>${escapeHtml(line) || '<br>'}</p>`)
        .join('')
