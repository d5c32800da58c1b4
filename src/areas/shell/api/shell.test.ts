import { beforeAll, expect, test } from 'vitest'
import type { SysUser } from '@/store/service'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()
const done = { code: 0 }

let user: SysUser
beforeAll(async () => void (user = await back.signIn('owner')))

test('loads an article, likes it and adds comments and replies', async () => {
  const api = await import('./articles')
  const { records: categories } = (await api.articleCategoryPage()).data
  const categoryId = categories.find((one) => one.participationChannel === 2)!.id
  const { id } = (await api.articlePage({ current: 1, size: 10, categoryId })).data.records[0]!
  const before = (await api.articleInfoGet(id)).data
  expect(before).toMatchObject({ likeFlag: false, articleContent: expect.stringContaining('<img src="http') })
  expect(await api.articleLikePost({ articleId: id })).toMatchObject(done)
  expect((await api.articleInfoGet(id)).data).toMatchObject({
    likeFlag: true,
    likeCount: before.likeCount! + 1,
  })

  const newest = async () => (await api.articleCommentGet({ id, current: 1, size: 10 })).data.records[0]!
  const written = { articleId: id, content: '第 3 条 100% 同意 <b>&' }
  expect(await api.articleCommentPost({ ...written, isParent: 1, parentId: '' })).toMatchObject(done)
  const comment = await newest()
  expect(comment).toMatchObject({ content: written.content, userInfo: { nickName: user.nickName } })
  await api.articleCommentPost({ ...written, content: '同问', isParent: 0, parentId: comment.id })
  expect((await newest()).children).toMatchObject([{ content: '同问' }])
})

test("encodes ids so that they can't change the address of a request", async () => {
  const { articleInfoGet } = await import('./articles')
  back.answer = () => Response.json(done)
  await articleInfoGet('../shopinfo/page?size=1')
  back.answer = undefined
  expect(back.seen.at(-1)!.line).toBe('GET /mall/articleinfo/..%2Fshopinfo%2Fpage%3Fsize%3D1')
})

test('loads the texts of notices and agreements', async () => {
  const { agreementInfoGetType, getNoticeInfo } = await import('./articles')
  const { getNoticePage } = await import('./notices')
  const notice = (await getNoticePage({ current: 1, size: 20 })).data.records[0]!
  expect((await getNoticeInfo(notice.id)).data).toMatchObject({ title: notice.title })
  for (const type of [2, 4, 6, 7, '10']) {
    expect((await agreementInfoGetType(type)).data?.content).toMatch(/<(p|h\d)>/)
  }
  expect(await agreementInfoGetType(99)).toMatchObject({ code: 0, data: null })
})

test('loads a video, likes it and adds comments and replies', async () => {
  const api = await import('./videos')
  const { id } = (await api.getVideo({ recommend: 1 })).data.records[0]!
  const { likes, url } = (await api.getVideoInfoDetail(id)).data
  expect((await fetch(url)).headers.get('content-type')).toBe('video/webm')
  const like = { videoId: id, userId: user.id }
  const isLiked = async () => Number((await api.getVideoLikesStatus(like)).data) !== 0
  expect(await isLiked()).toBe(false)
  expect(await api.videoLikesHandle(like)).toMatchObject(done)
  expect(await isLiked()).toBe(true)
  expect((await api.getVideoInfoDetail(id)).data.likes).toBe(likes + 1)

  const newest = async () => (await api.getVideoComment({ videoId: id })).data[0]!
  expect(await api.addVideoComment({ remark: '学到了', level: 0, relationId: id })).toMatchObject(done)
  await api.addVideoComment({ remark: '我也是', level: 1, relationId: (await newest()).id })
  expect(await newest()).toMatchObject({ remark: '学到了', videoRemarks: [{ remark: '我也是' }] })
})

test('loads the latest release of the app and a QR code, and sends feedback to the platform', async () => {
  const api = await import('./app')
  expect(Number((await api.getUpdateApp(1)).data?.version)).toBeGreaterThan(1000)
  const code = await api.getCTerminalSunCode({ scene: `${user.id}&-1&6`, page: 'pages/teacher/index' })
  expect(code.data).toMatch(/^\/9j\//)
  expect((await api.shopinfosupplierGet(user.shopId!)).data?.caseIntroduction).toContain('城南鲜果')
  const complaint = api.userComplaint({ type: 2, title: '打印机', content: '不出纸', pictures: [] })
  expect(await complaint).toMatchObject(done)

  const { getSysconfig } = await import('@/api/system')
  const { getIndustry } = await import('@/areas/charging/api/industries')
  const { getLangs } = await import('./languages')
  expect((await getIndustry()).data).toContainEqual(expect.objectContaining({ label: '餐饮', value: '3' }))
  expect((await getLangs()).data?.lans[0]).toEqual({ value: 'zh-cn' })
  expect((await getSysconfig({ key: 'appointment' })).data).toMatchObject({ allowRobOrder: true })
})

test('loads the figures of a shop and how much of its targets it has reached', async () => {
  const { getShopinfoIndex, getShopUserTargetIndexTarget } = await import('./shopFigures')
  const shopId = user.shopId!
  expect((await getShopinfoIndex(shopId, { type: 1 })).data).toMatchObject([{ type: 2 }, { type: 1 }])
  expect((await getShopUserTargetIndexTarget(shopId)).data.shopCompletionRate).toEqual(expect.any(Number))
})
