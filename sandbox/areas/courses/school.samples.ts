/*
 * Builds the fixed categories, subjects, schools and rooms once, when the module is loaded. Other
 * modules refer to these entries by id, so they have to use the exported arrays rather than build
 * their own.
 */
import { sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'

/**
 * Categories and subcategories draw their ids from this one generator, because both end up in the
 * same flat list.
 */
const categoryId = sampleIdGenerator('lessoncategory')
/**
 * Builds a category and its children from short tuples. The parent takes its id before its
 * children do.
 */
const sampleCategory = (cate_name: string, drawing: string, children: [name: string, drawing: string][]) => ({
  id: categoryId(),
  cate_name,
  image_url: samplePicturePath(drawing),
  usableChildList: children.map(([name, own]) => ({
    id: categoryId(),
    cate_name: name,
    image_url: samplePicturePath(own),
  })),
})

/** Course categories with their subcategories. */
export const categoryList = [
  sampleCategory('艺术培训', 'palette', [
    ['少儿美术', 'palette'],
    ['书法国画', 'book'],
    ['插花茶艺', 'tea'],
  ]),
  sampleCategory('身心健康', 'lotus', [
    ['瑜伽冥想', 'lotus'],
    ['中医养生', 'orange'],
  ]),
  sampleCategory('美容美发', 'scissors', [
    ['护肤基础', 'cream'],
    ['美甲美睫', 'polish'],
    ['发型设计', 'scissors'],
  ]),
  sampleCategory('门店经营', 'shopfront', [
    ['社群运营', 'promotion'],
    ['门店管理', 'shopfront'],
  ]),
  sampleCategory('亲子家庭', 'cup', [
    ['手工&绘本', 'book'],
    ['家庭烘焙', 'bread'],
  ]),
]
/**
 * Puts each category directly before its subcategories, 5 and 12 entries, so 17 in all. The
 * entries are the same objects as in the tree, not copies.
 */
export const allCategories = categoryList.flatMap((one) => [one, ...one.usableChildList])

const subjectId = sampleIdGenerator('subject')
export const subjects = ['美术', '书法', '瑜伽', '美容护理', '经营管理'].map((cate_name) => ({
  id: subjectId(),
  cate_name,
}))

const schoolId = sampleIdGenerator('school')
export const schools = ['狮山总校', '园区湖西校区', '观前校区'].map((name) => ({ id: schoolId(), name }))

const roomId = sampleIdGenerator('room')
export const rooms = ['狮山 201 画室', '狮山 305 瑜伽室', '湖西 102 书法教室', '观前 2 号教室'].map(
  (name) => ({ id: roomId(), name, status: 1 }),
)
