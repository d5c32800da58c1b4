import { guestRequest } from '@/api/clients/guest'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'

export interface ArticleCategory {
  id: string
  name: string
  /** Who reads it: 2 is for merchants. */
  participationChannel: number
}

/** The back end's first ones, if no page is given. */
export const articleCategoryPage = (data?: Page): Promise<ReplyEnvelope<PagedReply<ArticleCategory>>> =>
  restRequest({ url: '/mall/articlecategory/page', data })

export interface Article {
  id: string
  articleTitle: string
  articleIntroduction?: string
  picUrl?: string
  authorName?: string
  updateTime?: string
  /** HTML. */
  articleContent?: string
  likeCount?: number
  /** In `articleInfoGet`: whether the user likes it. */
  likeFlag?: boolean
}

/** Of one category, or of all. */
export const articlePage = (
  data: Page & { categoryId?: string; descs?: 'create_time' },
): Promise<ReplyEnvelope<PagedReply<Article>>> => restRequest({ url: '/mall/articleinfo/page', data })

export const articleInfoGet = (id: string): Promise<ReplyEnvelope<Article>> =>
  restRequest({ url: path`/mall/articleinfo/${id}` })

/** Likes an article, or takes that back. */
export const articleLikePost = (data: { articleId: string }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/articleinfo/user/like', method: 'POST', data })

export interface ArticleComment {
  id: string
  content: string
  createTime: string
  userInfo?: { headimgUrl?: string; nickName: string }
  /** What was replied to it. */
  children?: ArticleComment[]
}

/** Comments on the article with this `id`. */
export const articleCommentGet = (
  data: Page & { id: string },
): Promise<ReplyEnvelope<PagedReply<ArticleComment>>> =>
  restRequest({ url: '/mall/articleinfo/comment', data })

/** Comments on an article, or replies to a comment on it. */
export const articleCommentPost = (
  data: { articleId: string; content: string } & (
    { isParent: 1; parentId: '' } | { isParent: 0; parentId: string }
  ),
): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/articleinfo/comment', method: 'POST', data })

export interface PlatformNotice {
  id: string
  title: string
  /** HTML. */
  content: string
  authorName?: string
  updateTime?: string
}

export const getNoticeInfo = (id: string): Promise<ReplyEnvelope<PlatformNotice>> =>
  restRequest({ url: path`/mall/noticeInfo/${id}` })

/**
 * The tenant's agreement of a type: 2 for shops that join, 4 the guide to the app, 6 privacy, 7 for users,
 * 10 for technicians who join.
 */
export const agreementInfoGetType = (
  type: number | string,
): Promise<ReplyEnvelope<{ agreementName?: string; content: string } | null>> =>
  guestRequest({
    url: path`/mall/agreementInfo/getByType/${type}/${config.tenant_id}`,
  })
