/*
 * Keeps the freight templates of the shops in a table that is created from samples when the
 * endpoints are registered. Creating and replacing a template both run `checkTemplate` before the
 * table is touched, and deleting one first looks for goods that use it.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate, createTable } from '../../framework/createTable.ts'
import { addRecordEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'
import type { Shop } from '../shop/shops.ts'

const freightPrices = (
  firstNum: number,
  firstFreight: number,
  continueNum: number,
  continueFreight: number,
) => ({
  firstNum,
  firstFreight,
  continueNum,
  continueFreight,
})
/**
 * The keys stay present with null, so templates without prices have the same fields as the others.
 */
const noFreightPrices = { firstNum: null, firstFreight: null, continueNum: null, continueFreight: null }

const sampleTerms = [
  { name: '江浙沪包邮，偏远地区另计', type: 2, chargeType: 1, ...noFreightPrices, step: [] },
  { name: '普通快递按件计费', type: 1, chargeType: 1, ...freightPrices(1, 8, 1, 2), step: [] },
  { name: '冷链专送', type: 1, chargeType: 2, ...freightPrices(3, 18, 1, 4.5), step: [] },
  { name: '大件物流按体积', type: 1, chargeType: 3, ...freightPrices(0.1, 35, 0.05, 12), step: [] },
  {
    name: '同城配送',
    type: 3,
    chargeType: 1,
    ...freightPrices(3, 4, 1, 1.5),
    step: [
      { start: 3, end: 5, freight: 6 },
      { start: 5, end: 8, freight: 9.5 },
    ],
  },
]

function sampleTemplates(shops: Shop[]) {
  const id = sampleIdGenerator('freighttemplat')
  // Every shop gets its own copy of the five terms, with the first as the default and `sort` from
  // 1 to 5.
  return shops.flatMap((shop) =>
    sampleTerms.map((term, index) => ({
      ...term,
      id: id(),
      shopId: shop.id,
      isarea: false,
      defaultFlag: index ? 0 : 1,
      sort: index + 1,
      createTime: timeDaysAgo(150 - index, 0.3),
    })),
  )
}

type Template = ReturnType<typeof sampleTemplates>[number]

export const freightEndpoints: EndpointGroup = (api, { goods, shops }) => {
  const templates = createTable(sampleTemplates(shops.rows))

  /**
   * Checks a freight template that a shop saves. Its name must be unique in the shop. A new default template replaces the old
   * one.
   */
  function checkTemplate(sent: Template): Template {
    // The template itself is left out, so saving it again under its own name isn't refused.
    const others = templates.rows.filter((one) => one.shopId === sent.shopId && one.id !== sent.id)
    if (others.some((one) => one.name === sent.name)) refuse('模板名称已存在')
    // This runs after the name check, so a refused save leaves the old default in place. Only
    // templates of the same shop are affected.
    if (sent.defaultFlag === 1) for (const { id } of others) templates.change({ id, defaultFlag: 0 })
    return sent
  }

  // The app sends the search text in the `id` parameter.
  api.get('/mall/freighttemplat/page', ({ shopId, query: { id = '', ...query } }) =>
    paginate(templates.rows, { shopId, ascs: 'sort', ...query, name: id }),
  )
  api.post<Template>('/mall/freighttemplat', ({ body }) => templates.add(checkTemplate(body)))
  api.put<Template>('/mall/freighttemplat', ({ body }) => templates.replace(checkTemplate(body)))
  api.delete('/mall/freighttemplat/:id', ({ params }) => {
    // Goods refer to a template by id, so removing one in use would leave them pointing to
    // nothing.
    if (goods.rows.some((one) => one.freightTemplatId === params.id)) refuse('模板正在被商品使用')
    return templates.remove(params.id)
  })
  addRecordEndpoints(api, '/mall/freighttemplat', templates)
}
