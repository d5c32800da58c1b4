import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { addRecordEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import type { GroupMealApplication } from './groupMeals.samples.ts'

/** Terms that the platform sets for each shop that applies to sell group meals. */
const terms = { enable: 0, percentageSetting: 0.6, bootstrapSetup: 10 }

export const groupMealApplicationAndSaleTimeEndpoints: EndpointGroup = (
  api,
  { groupMealApplications, office, saleTimes, shops },
) => {
  const findByShop = (shopId: unknown) => groupMealApplications.rows.find((one) => one.shopId === shopId)

  function fileForReview({ id, shopId }: GroupMealApplication) {
    const { name, phone } = shops.get(shopId)
    const decide = (status: number) => () => void groupMealApplications.change({ id, status })
    office.file({ id, kind: '团餐', name, phone, admit: decide(1), refuse: decide(2) })
  }
  for (const application of groupMealApplications.rows)
    if (application.status === 0) fileForReview(application)

  api.get('/mall/groupMeal/getByShopId', ({ query, shopId }) => findByShop(query.shopId ?? shopId) ?? null)
  // After a refusal, a shop can apply again. The new application overwrites the refused one.
  api.post<Partial<GroupMealApplication>>('/mall/groupMeal', ({ body }) => {
    const { restaurantUrls, aptitudeUrls, remark = '', shopId } = body
    if (!restaurantUrls?.length || !aptitudeUrls?.length) refuse('请上传餐厅规模和资质图片')
    const known = findByShop(shops.get(shopId).id)
    if (known?.status === 0) refuse('团餐申请正在审核中')
    // Refuse another application after the approval. It would start a new review, and the shop couldn't sell group meals until
    // the review ends.
    if (known?.status === 1) refuse('团餐已开通，如需修改请联系平台')
    const applied = { restaurantUrls, aptitudeUrls, remark, shopId, status: 0 }
    fileForReview(
      known
        ? groupMealApplications.change({ ...applied, id: known.id })
        : groupMealApplications.add({ ...terms, ...applied }),
    )
  })
  api.put<Partial<GroupMealApplication>>('/mall/groupMeal', ({ body: { id, enable } }) => {
    groupMealApplications.changeIf(id, { status: 1 }, { enable: Number(enable) }, '团餐还没有通过审核')
  })

  api.get('/mall/goodsSaleTime/page', ({ query, shopId }) => paginate(saleTimes.rows, { shopId, ...query }))
  api.post('/mall/goodsSaleTime', ({ body, shopId }) => saleTimes.add({ ...body, shopId }))
  addRecordEndpoints(api, '/mall/goodsSaleTime', saleTimes)
}
