import type { Part } from '../../app.ts'
import { resource } from '../../frame/endpoints.ts'
import { refuse } from '../../frame/refusal.ts'
import { paged } from '../../frame/rows.ts'
import type { GroupMeal } from './groupMeals.samples.ts'

/** What the platform sets itself for a shop that it admits. */
const terms = { enable: 0, percentageSetting: 0.6, bootstrapSetup: 10 }

export const groupMeals: Part = (api, { groupMeals, office, saleTimes, shops }) => {
  const ofShop = (shopId: unknown) => groupMeals.rows.find((one) => one.shopId === shopId)

  function file({ id, shopId }: GroupMeal) {
    const { name, phone } = shops.get(shopId)
    const decide = (status: number) => () => void groupMeals.change({ id, status })
    office.file({ id, kind: '团餐', name, phone, admit: decide(1), refuse: decide(2) })
  }
  for (const meal of groupMeals.rows) if (meal.status === 0) file(meal)

  api.get('/mall/groupMeal/getByShopId', ({ query, shopId }) => ofShop(query.shopId ?? shopId) ?? null)
  // Whoever has been refused applies with the record that he has.
  api.post<Partial<GroupMeal>>('/mall/groupMeal', ({ body }) => {
    const { restaurantUrls, aptitudeUrls, remark = '', shopId } = body
    if (!restaurantUrls?.length || !aptitudeUrls?.length) refuse('请上传餐厅规模和资质图片')
    const known = ofShop(shops.get(shopId).id)
    if (known?.status === 0) refuse('团餐申请正在审核中')
    // A new review would close a shop that has orders.
    if (known?.status === 1) refuse('团餐已开通，如需修改请联系平台')
    const applied = { restaurantUrls, aptitudeUrls, remark, shopId, status: 0 }
    file(known ? groupMeals.change({ ...applied, id: known.id }) : groupMeals.add({ ...terms, ...applied }))
  })
  api.put<Partial<GroupMeal>>('/mall/groupMeal', ({ body: { id, enable } }) => {
    groupMeals.step(id, { status: 1 }, { enable: Number(enable) }, '团餐还没有通过审核')
  })

  api.get('/mall/goodsSaleTime/page', ({ query, shopId }) => paged(saleTimes.rows, { shopId, ...query }))
  api.post('/mall/goodsSaleTime', ({ body, shopId }) => saleTimes.add({ ...body, shopId }))
  resource(api, '/mall/goodsSaleTime', saleTimes)
}
