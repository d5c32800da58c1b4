/*
 * Serves two fixed help articles by title. The title in the path must match exactly, and an
 * unknown title yields undefined.
 */
import type { EndpointGroup } from '../../api.ts'
import { sampleIdGenerator } from '../../framework/values.ts'

/**
 * Ids are assigned once at load, so they stay the same between requests.
 */
const id = sampleIdGenerator('articleinfo')
const list = [
  { title: '小程序海报邀请', text: '把小程序海报分享给好友，好友开店后，您可获得推广奖励。' },
  { title: '提现协议', text: '提现申请在三个工作日内审核，通过后转入您绑定的银行卡。' },
].map(({ title, text }) => ({ id: id(), articleTitle: title, articleContent: `<p>${text}</p>` }))

export const mallArticleEndpoints: EndpointGroup = (api) => {
  api.mall.get('/mallapi/articleinfo/title/:title', ({ params }) =>
    list.find((article) => article.articleTitle === params.title),
  )
}
