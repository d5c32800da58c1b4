import type { FieldErrors } from '@/common/fieldErrors'
import type { SysUser } from '@/store/service'
import { isHtml, picturesOf, videoOf } from './post'
import type { Post } from './post'

/** Draft of a teacher's post. */
export interface CreationDraft {
  /** Empty until the user has chosen between picture and video. */
  kind: 'image' | 'video' | ''
  title: string
  /** HTML from the text editor, or plain text if the post was written without this editor. */
  content: string
  /** Addresses of pictures. The first is the cover. The form adds only one picture, but stored posts can have several. */
  imgs: string[]
  video: string
  /** Whether the video is taller than wide. */
  isUpright: boolean
  topics: string[]
  /** Consumer account of the teacher for whom the user publishes the post. */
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

/** Converts a stored post to a draft. `kind` is always "image", so that the form shows the cover even if the post has a video. */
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

/** Returns the errors of a post, in the order in which the user sees them. */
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

/**
 * Whether the draft contains a text or video. If so, the user has to confirm before the draft is discarded. A cover alone doesn't
 * count, because it is quickly chosen again.
 */
export const hasTextOrVideo = ({ title, content, video }: CreationDraft): boolean =>
  Boolean(title || content || video)

/**
 * Converts a draft to the fields of the request. The author's name and avatar are sent twice: in the post and in the request
 * itself.
 */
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

/** Converts a post's text to HTML for the text editor, which ignores the line breaks of plain text. */
export const toEditorHtml = (plainTextOrHtml: string): string =>
  isHtml(plainTextOrHtml) || !plainTextOrHtml
    ? plainTextOrHtml
    : plainTextOrHtml
        .split('\n')
        .map((line) => `<p>${escapeHtml(line) || '<br>'}</p>`)
        .join('')
