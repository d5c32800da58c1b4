/*
 * Turns one nested list of offers into the two flat lists that the service endpoints use:
 * categories with their subcategories, and services that point back to both by id.
 */
import { sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'

const categoryId = sampleIdGenerator('workcategory')
const goodsId = sampleIdGenerator('workgoods')

/**
 * Category, then subcategory, then services. A subcategory's name may occur in several categories,
 * as '空调' does, and gets a separate id in each. '管道疏通' stays empty and yields a category without
 * subcategories or services.
 */
const offers: Record<string, Record<string, [name: string, price: number, picture: string][]>> = {
  家电维修: {
    空调: [
      ['空调不制冷检修', 80, 'tools/repair'],
      ['空调移机（含拆装）', 260, 'tools/repair'],
    ],
    咖啡机: [['商用咖啡机不出水检修', 120, 'cup']],
  },
  家电清洗: {
    油烟机: [['油烟机深度清洗', 158, 'oil']],
    空调: [['挂机空调高温蒸汽清洗', 89, 'tools/repair']],
  },
  管道疏通: {},
}

/** Sample categories of services with their subcategories. */
export const workCategories = Object.entries(offers).map(([cate_name, parts]) => ({
  id: categoryId(),
  cate_name,
  lowerCate: Object.keys(parts).map((part) => ({ id: categoryId(), cate_name: part })),
}))

/**
 * Looks up the offers by both names, since the subcategory's name alone is not unique.
 */
export const workOrderServices = workCategories.flatMap(({ id, cate_name, lowerCate }) =>
  lowerCate.flatMap((part) =>
    offers[cate_name]![part.cate_name]!.map(([goods_name, price, name]) => ({
      id: goodsId(),
      goods_name,
      price,
      images: samplePicturePath(name),
      /** `[category id, subcategory id]` */
      cate_ids: [id, part.id],
    })),
  ),
)
