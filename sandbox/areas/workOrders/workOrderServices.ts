/*
 * Lists the service categories and the services that belong to the requested ones.
 */
import type { EndpointGroup } from '../../api.ts'
import type { Query } from '../../framework/createTable.ts'
import { workCategories, workOrderServices as goods } from './workOrderServices.samples.ts'

export const workOrderServiceEndpoints: EndpointGroup = (api) => {
  api.script('OrderMatching.goods_WorkGoodsCateList', () => ({ list: workCategories }))
  api.script<Query>('OrderMatching.goods_WorkGoodsList', ({ fields }) => {
    // Several ids can be sent, separated by commas. A service matches by its category or its
    // subcategory, so a main category's id finds the services of all its subcategories.
    const wanted = (fields.cate_id ?? fields.field_value ?? '').split(',')
    const list = goods.filter(({ cate_ids }) => cate_ids.some((id) => wanted.includes(id)))
    return { list: list.map((one) => ({ ...one, cate_ids: undefined })) }
  })
}
