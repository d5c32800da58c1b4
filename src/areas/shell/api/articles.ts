import { guestRequest } from '@/api/clients/guest'
import { restRequest } from '@/api/clients/rest'
import type { Page, PagedReply, ReplyEnvelope } from '@/api/reply'
import { path } from '@/common/query'
import { config } from '@/config'

export interface ArticleCategory {
  id: string
  name: string
  /** Readers of the articles. 1: customers, 2: merchants. */
  participationChannel: number
}

/** Loads the categories of articles. Without `data`, the back end returns the first page. */
export const articleCategoryPage = (data?: Page): Promise<ReplyEnvelope<PagedReply<ArticleCategory>>> =>
  restRequest({ url: '/mall/articlecategory/page', data })

export interface Article {
  id: string
  articleTitle: string
  articleIntroduction?: string
  picUrl?: string
  authorName?: string
  updateTime?: string
  /** Text of the article as HTML. */
  articleContent?: string
  likeCount?: number
  /** Whether the user likes the article. Only responses of `articleInfoGet` contain this field. */
  likeFlag?: boolean
}

/** Loads a page of articles, optionally of one category only. */
export const articlePage = (
  data: Page & { categoryId?: string; descs?: 'create_time' },
): Promise<ReplyEnvelope<PagedReply<Article>>> => restRequest({ url: '/mall/articleinfo/page', data })

export const articleInfoGet = (id: string): Promise<ReplyEnvelope<Article>> =>
  restRequest({ url: path`/mall/articleinfo/${id}` })

/** Adds the user's like to an article, or removes it. */
export const articleLikePost = (data: { articleId: string }): Promise<ReplyEnvelope<unknown>> =>
  restRequest({ url: '/mall/articleinfo/user/like', method: 'POST', data })

export interface ArticleComment {
  id: string
  content: string
  createTime: string
  userInfo?: { headimgUrl?: string; nickName: string }
  /** Replies to the comment. */
  children?: ArticleComment[]
}

/** Loads a page of comments on an article. `id` is the id of the article. */
export const articleCommentGet = (
  data: Page & { id: string },
): Promise<ReplyEnvelope<PagedReply<ArticleComment>>> =>
  restRequest({ url: '/mall/articleinfo/comment', data })

/** Adds a comment to an article, or a reply to a comment. */
export const articleCommentPost = (
  data: { articleId: string; content: string } & (
    { isParent: 1; parentId: '' } | { isParent: 0; parentId: string }
  ),
): Promise<ReplyEnvelope<unknown>> => restRequest({ url: '/mall/articleinfo/comment', method: 'POST', data })

export interface PlatformNotice {
  id: string
  title: string
  /** Text of the notice as HTML. */
  content: string
  authorName?: string
  updateTime?: string
}

export const getNoticeInfo = (id: string): Promise<ReplyEnvelope<PlatformNotice>> =>
  restRequest({ url: path`/mall/noticeInfo/${id}` })

/**
 * Loads one of the tenant's agreements, by its type. 2: agreement for new shops, 4: guide to the app, 6: privacy policy, 7: user
 * agreement, 10: agreement for new technicians.
 */
export const agreementInfoGetType = (
  type: number | string,
): Promise<ReplyEnvelope<{ agreementName?: string; content: string } | null>> =>
  guestRequest({
    url: path`/mall/agreementInfo/getByType/${type}/${config.tenant_id}`,
  })
