import type { Part } from '../../app.ts'
import { readable } from '../../frame/endpoints.ts'
import { paged, select, table } from '../../frame/rows.ts'
import type { User } from '../shared/session.ts'
import { agreements, drawCover, sampleArticles, sampleComments, sampleVideos } from './content.samples.ts'

type Comment = ReturnType<typeof sampleComments>[number]

/** What shopkeepers read and watch, what they say about it, and what they complain about. */
export const content: Part = (api, { shops, users }) => {
  const samples = sampleArticles()
  const articles = table(samples.articles)
  const videos = table(sampleVideos())
  const comments = table(sampleComments([...articles.rows, ...videos.rows], users.rows))

  const liked = new Set<string>()
  const isLiked = (userId = '', id = '') => liked.has(`${userId} ${id}`)
  /** Likes a text or a video, or takes that back: by how much its likes change. */
  function like(userId: string, id: string): 1 | -1 {
    const mark = `${userId} ${id}`
    if (liked.delete(mark)) return -1
    liked.add(mark)
    return 1
  }

  /** Of a text, a video or another comment. */
  const commentsOn = (id = '') => comments.rows.filter((comment) => comment.about === id)
  const comment = ({ nickName, avatar }: User, about: string, text: string) =>
    void comments.add({ about, text, nickName, headimgUrl: avatar })
  const newestFirst = { descs: 'create_time' }

  api.public.get(
    '/sandbox/covers/:name{[\\w-]+\\.svg}',
    ({ params }) => new Response(drawCover(params.name!), { headers: { 'content-type': 'image/svg+xml' } }),
  )

  api.get('/mall/articlecategory/page', ({ query }) => paged(samples.categories, query))
  api.get('/mall/articleinfo/:id{[0-9]+}', ({ user, params: { id } }) => ({
    ...articles.get(id),
    likeFlag: isLiked(user.id, id),
  }))
  readable(api, '/mall/articleinfo', articles)
  api.post<{ articleId: string }>('/mall/articleinfo/user/like', ({ user, body: { articleId } }) => {
    articles.get(articleId).likeCount += like(user.id, articleId)
  })

  const ofArticle = ({ id, text, createTime, nickName, headimgUrl }: Comment): object => ({
    id,
    content: text,
    createTime,
    userInfo: { nickName, headimgUrl },
    children: commentsOn(id).map(ofArticle),
  })
  api.get('/mall/articleinfo/comment', ({ query: { id, ...query } }) => {
    const page = paged(commentsOn(id), { ...query, ...newestFirst })
    return { ...page, records: page.records.map(ofArticle) }
  })
  api.post<Record<'articleId' | 'parentId' | 'content', string>>(
    '/mall/articleinfo/comment',
    ({ user, body }) => comment(user, body.parentId || body.articleId, body.content),
  )

  readable(api, '/mall/videoInfo', videos)
  api.get('/mall/videoLikes/status', ({ query }) => Number(isLiked(query.userId, query.videoId)))
  api.get('/mall/videoLikes/likes', ({ query: { userId = '', videoId = '' } }) => {
    videos.get(videoId).likes += like(userId, videoId)
  })

  const ofVideo = ({ id, text, createTime, nickName, headimgUrl }: Comment): object => ({
    id,
    remark: text,
    createTime,
    nickName,
    headimgUrl,
    videoRemarks: commentsOn(id).map(ofVideo),
  })
  api.get('/mall/videoRemark/getRemarks', ({ query }) =>
    select(commentsOn(query.videoId), newestFirst).map(ofVideo),
  )
  api.post<Record<'relationId' | 'remark', string>>('/mall/videoRemark', ({ user, body }) =>
    comment(user, body.relationId, body.remark),
  )

  api.open.get('/mall/agreementInfo/getByType/:type/:tenant', ({ params }) => agreements[params.type ?? ''])
  api.get('/mall/shopinfosupplier/shop/:id', ({ params }) => {
    const { name, detail, imgUrl } = shops.get(params.id)
    return { caseIntroduction: `<h3>${name}</h3><p><img src="${imgUrl}"></p><p>${detail ?? ''}</p>` }
  })
  // Nobody reads them here.
  api.post('/mall/userComplaint', () => null)
}
