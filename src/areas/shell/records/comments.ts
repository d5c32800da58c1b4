/*
 * Converts comments on articles and on videos to the one form that the comment components use.
 */
import type { Comment, Reply } from '@/components/comments/comment'
import type { ArticleComment } from '../api/articles'
import type { VideoComment } from '../api/videos'

/**
 * Keeps no avatar, time or nested replies. Comments below the second level are therefore converted
 * but don't appear in the result.
 */
const toReply = ({ id, author, text }: Comment): Reply => ({ id, by: `${author}:`, text })

/**
 * Without `userInfo` the author is empty, and a reply then shows just a colon as its author.
 */
export const fromArticleComment = ({
  id,
  content,
  createTime,
  userInfo,
  children,
}: ArticleComment): Comment => ({
  id,
  author: userInfo?.nickName ?? '',
  avatar: userInfo?.headimgUrl,
  text: content,
  time: createTime,
  replies: (children ?? []).map(fromArticleComment).map(toReply),
})

export const fromVideoComment = ({
  id,
  remark,
  createTime,
  nickName,
  headimgUrl,
  videoRemarks,
}: VideoComment): Comment => ({
  id,
  author: nickName,
  avatar: headimgUrl,
  text: remark,
  time: createTime,
  replies: (videoRemarks ?? []).map(fromVideoComment).map(toReply),
})
