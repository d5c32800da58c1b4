/*
 * Lets a shop list, view, save and switch the goods that it rents out. Rows of the goods table are
 * renamed for the client, for example `id` to `goods_id`, and `rent.goodsUpdate` translates the
 * other way. Saving runs all checks before it writes, and a `goods_id` decides between changing a
 * row and adding one. Lists and categories come from constants, while goods live in the shared
 * table that customers' offers are also built from.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginateForScript } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { leaseCategories } from './leaseGoods.samples.ts'
import type { LeaseGoods, LeasePackage } from './leaseGoods.samples.ts'

interface ListQuery {
  currentPage?: number
  perPage?: number
  status?: number
  goods_name?: string
  shop_id?: string
}

type GoodsPayload = Record<string, unknown> & { goods_id?: string; image_urls?: string; goods_spec?: string }

const series = ['商用系列', '家用系列', '户外系列'].map((product_name, index) => ({
  id: String(index + 1),
  product_name,
}))

/**
 * These accompany a request but don't describe the goods, so `rent.goodsUpdate` removes them
 * before it stores the rest.
 */
const commonFields = ['method', 'tenant_id', 'user_id', 'user_token', 'timestamp', 'sign']

/**
 * Parents and their direct children, so goods can be assigned to either level. A third level would
 * not be accepted.
 */
const categoryIds = leaseCategories.flatMap(({ id, children }) => [id, ...children.map((one) => one.id)])

const toListedGoods = ({ id, images, specs, actual_period_fee, ...goods }: LeaseGoods) => ({
  goods_id: id,
  goods_name: goods.goods_name,
  default_image: images[0],
  rent_type: goods.rent_type,
  spec_list: specs,
  period_fee: actual_period_fee,
  period_str: goods.period_str,
  if_show: goods.if_show,
})

/**
 * Missing text counts as an empty list and is refused, just like a list without packages. Text
 * that isn't valid JSON makes `JSON.parse` throw.
 */
function parsePackages(text = '[]'): LeasePackage[] {
  const packages = JSON.parse(text) as LeasePackage[]
  if (!packages.length) refuse('请设置租赁套餐')
  if (new Set(packages.map(({ pay_type }) => pay_type)).size > 1) refuse('所有套餐的支付方式必须一致')
  return packages
}

export const leaseGoodsEndpoints: EndpointGroup = (api, { leaseGoods: table, shops }) => {
  api.script('rent.productOption', () => ({ list: series }))
  api.script('rent.goodsCateList', () => ({ list: leaseCategories }))

  api.script<ListQuery>('rent.goodsList', ({ fields }) => {
    const { currentPage: page, perPage: limit, status, goods_name, shop_id } = fields
    // Any status other than 1, even a missing one, selects goods that are off sale. `filter`
    // returns a new array, so reversing it below leaves the table's order alone.
    const found = table.rows.filter(
      (goods) =>
        Number(goods.if_show) === (Number(status) === 1 ? 1 : 0) &&
        (!goods_name || goods.goods_name === goods_name) &&
        (!shop_id || goods.shop_id === shop_id),
    )
    return paginateForScript(found.reverse().map(toListedGoods), { page, limit })
  })

  api.script('rent.goodsIfshow', ({ fields: { goods_id, if_show } }) => {
    table.change({ id: goods_id, if_show: Number(if_show) })
  })

  // This response has its fields next to `code`, not in `data`.
  api.script('rent.goodsDetail', ({ fields }) => {
    const { id, images, specs, ...goods } = table.get(fields.goods_id)
    return Response.json({
      ...{ code: 0, message: '' },
      goods: { goods_id: id, ...goods },
      goods_image: images.map((image_url) => ({ image_url })),
      goods_spec: specs,
    })
  })

  api.script<GoodsPayload>('rent.goodsUpdate', ({ fields }) => {
    const { goods_id, image_urls, goods_spec, ...sent } = fields
    const goods = Object.fromEntries(Object.entries(sent).filter(([name]) => !commonFields.includes(name)))
    if (!goods.goods_name || !image_urls) refuse('请填写商品名称并上传图片')
    if (!categoryIds.includes(String(goods.cate_id))) refuse('商品分类不存在')
    shops.get(goods.shop_id)
    // `parsePackages` can still refuse here, which is why it runs before the table is touched.
    // Pictures arrive as one text: "a.png,b.png" becomes two images.
    const written = { ...goods, images: image_urls!.split(','), specs: parsePackages(goods_spec) }
    if (goods_id) table.change({ ...written, id: goods_id })
    else table.add(written)
  })
}
