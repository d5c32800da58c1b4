/*
 * Serves articles, videos, comments, likes, agreements and shop introductions. The rows come from
 * the samples and are set up when the endpoints are registered, articles and videos first because
 * the comments need their ids. Comments on both kinds share one table, in which `about` points to
 * the subject or to a parent comment; two converters turn the same rows into the different shapes
 * for articles and videos. Likes are marks in one set, and the counters in the rows change along
 * with them.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort, createTable } from '../../framework/createTable.ts'
import { addReadEndpoints } from '../../framework/endpoints.ts'
import type { User } from '../shared/session.ts'
import {
  agreements,
  readPictureAsWideCover,
  sampleArticlesAndCategories,
  sampleContentComments,
  sampleVideos,
} from './content.samples.ts'

type Comment = ReturnType<typeof sampleContentComments>[number]

export const articleAndVideoEndpoints: EndpointGroup = (api, { shops, users }) => {
  const samples = sampleArticlesAndCategories()
  const articles = createTable(samples.articles)
  const videos = createTable(sampleVideos())
  const comments = createTable(sampleContentComments([...articles.rows, ...videos.rows], users.rows))

  const liked = new Set<string>()
  const isLiked = (userId = '', id = '') => liked.has(`${userId} ${id}`)
  /** Adds or removes a user's like. Returns the change of the number of likes. */
  function toggleLike(userId: string, id: string): 1 | -1 {
    // Deleting reports whether the mark was there, so one call both checks for the like and
    // removes it.
    const mark = `${userId} ${id}`
    if (liked.delete(mark)) return -1
    liked.add(mark)
    return 1
  }

  /** Returns the comments on an article, on a video or on another comment. */
  const commentsOn = (id = '') => comments.rows.filter((comment) => comment.about === id)
  const comment = ({ nickName, avatar }: User, about: string, text: string) =>
    void comments.add({ about, text, nickName, headimgUrl: avatar })
  const newestFirst = { descs: 'create_time' }

  // The pattern allows no slash and just one dot, so the name can't lead out of the pictures
  // folder.
  api.public.get(
    '/sandbox/covers/:name{[\\w-]+\\.svg}',
    ({ params }) =>
      new Response(readPictureAsWideCover(params.name!), { headers: { 'content-type': 'image/svg+xml' } }),
  )

  api.get('/mall/articlecategory/page', ({ query }) => paginate(samples.categories, query))
  // Only digits match, so `/mall/articleinfo/comment` isn't taken for an article.
  api.get('/mall/articleinfo/:id{[0-9]+}', ({ user, params: { id } }) => ({
    ...articles.get(id),
    likeFlag: isLiked(user.id, id),
  }))
  addReadEndpoints(api, '/mall/articleinfo', articles)
  api.post<{ articleId: string }>('/mall/articleinfo/user/like', ({ user, body: { articleId } }) => {
    // The article is looked up before the like is toggled, so an id without an article leaves no
    // mark behind.
    articles.get(articleId).likeCount += toggleLike(user.id, articleId)
  })

  // Nests replies to any depth and ends at comments without replies.
  const toArticleComment = ({ id, text, createTime, nickName, headimgUrl }: Comment): object => ({
    id,
    content: text,
    createTime,
    userInfo: { nickName, headimgUrl },
    children: commentsOn(id).map(toArticleComment),
  })
  api.get('/mall/articleinfo/comment', ({ query: { id, ...query } }) => {
    // Only comments directly on the article are paged; replies come along with their parent.
    // `newestFirst` is spread last so that it wins over an order in the query.
    const page = paginate(commentsOn(id), { ...query, ...newestFirst })
    return { ...page, records: page.records.map(toArticleComment) }
  })
  // A reply is stored under its parent only, and an empty `parentId` means a comment on the
  // article itself.
  api.post<Record<'articleId' | 'parentId' | 'content', string>>(
    '/mall/articleinfo/comment',
    ({ user, body }) => comment(user, body.parentId || body.articleId, body.content),
  )

  addReadEndpoints(api, '/mall/videoInfo', videos)
  api.get('/mall/videoLikes/status', ({ query }) => Number(isLiked(query.userId, query.videoId)))
  // A second call with the same ids takes the like back.
  api.get('/mall/videoLikes/likes', ({ query: { userId = '', videoId = '' } }) => {
    videos.get(videoId).likes += toggleLike(userId, videoId)
  })

  const toVideoComment = ({ id, text, createTime, nickName, headimgUrl }: Comment): object => ({
    id,
    remark: text,
    createTime,
    nickName,
    headimgUrl,
    videoRemarks: commentsOn(id).map(toVideoComment),
  })
  api.get('/mall/videoRemark/getRemarks', ({ query }) =>
    filterAndSort(commentsOn(query.videoId), newestFirst).map(toVideoComment),
  )
  api.post<Record<'relationId' | 'remark', string>>('/mall/videoRemark', ({ user, body }) =>
    comment(user, body.relationId, body.remark),
  )

  // The tenant in the path has no influence on the answer.
  api.open.get('/mall/agreementInfo/getByType/:type/:tenant', ({ params }) => agreements[params.type ?? ''])
  api.get('/mall/shopinfosupplier/shop/:id', ({ params }) => {
    const { name, detail, imgUrl } = shops.get(params.id)
    return { caseIntroduction: `<h2>${name}</h2><p><img src="${imgUrl}"></p><p>${detail ?? ''}</p>` }
  })
  // Complaints are accepted but not stored.
  api.post('/mall/userComplaint', () => null)
}
