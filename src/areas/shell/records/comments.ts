import type { ArticleComment } from '../api/articles'
import type { VideoComment } from '../api/videos'

/** What somebody has said about an article or a video, and what others have replied. */
export interface Comment {
  id: string
  author: string
  portrait?: string
  text: string
  time: string
  replies: Pick<Comment, 'id' | 'author' | 'text'>[]
}

export const ofArticle = ({ id, content, createTime, userInfo, children }: ArticleComment): Comment => ({
  id,
  author: userInfo?.nickName ?? '',
  portrait: userInfo?.headimgUrl,
  text: content,
  time: createTime,
  replies: (children ?? []).map(ofArticle),
})

export const ofVideo = ({
  id,
  remark,
  createTime,
  nickName,
  headimgUrl,
  videoRemarks,
}: VideoComment): Comment => ({
  id,
  author: nickName,
  portrait: headimgUrl,
  text: remark,
  time: createTime,
  replies: (videoRemarks ?? []).map(ofVideo),
})
