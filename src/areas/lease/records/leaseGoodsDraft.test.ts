import { expect, test } from 'vitest'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import { mergeChanges } from '@/common/merge'
import type { LeaseGoods, LeasePackage } from './leaseGoods'
import {
  toLeaseGoodsDraft,
  toLeaseGoodsPayload,
  leaseGoodsMergeRules,
  validateLeaseGoods,
  newLeaseGoods,
  newLeasePackage,
} from './leaseGoodsDraft'
import type { LeaseGoodsDraft } from './leaseGoodsDraft'

const terms: Partial<LeaseGoods> = {
  ...{ goods_name: '冷藏柜', cate_id: '1', shop_id: '2' },
  ...{ cash: '100', expire_remind: '3', actual_period_fee: '60' },
}
/** Returns new lease goods that pass the validation. They have a monthly package. */
const validDraft = (
  fields: Partial<LeaseGoods> = {},
  rest: Partial<LeaseGoodsDraft> = {},
): LeaseGoodsDraft => {
  const draft = newLeaseGoods(1, false)
  draft.fixedPackages[1]!.period_fee = '800'
  return { ...draft, pictures: ['a.png'], ...rest, goods: { ...draft.goods, ...terms, ...fields } }
}
const draftWithCustomPackage = (fields: Partial<LeasePackage>) =>
  validDraft(
    { rent_type: '2' },
    { customPackages: [{ ...newLeasePackage('周末', '3'), ...fields }, newLeasePackage()] },
  )

const draftWithFixedPackage = (fields: Partial<LeasePackage>) =>
  validDraft(
    {},
    { fixedPackages: [newLeasePackage('包年', '8760'), { ...newLeasePackage('包月', '720'), ...fields }] },
  )

const firstError = (errors: FieldErrors) => Object.values(errors).find(Boolean)

test.each<[string | undefined, LeaseGoodsDraft]>([
  ['请上传商品图片', newLeaseGoods(1, false)],
  ['请输入商品名称', validDraft({ goods_name: '', cate_id: '' })],
  ['请选择商品分类', validDraft({ cate_id: '', rent_type: '' })],
  ['请选择租赁计算模式', validDraft({ rent_type: '', shop_id: '' })],
  ['请选择店铺', validDraft({ shop_id: '', cash: '' })],
  ['请输入设备押金', validDraft({ cash: '', expire_remind: '' })],
  ['请输入正确的金额', validDraft({ cash: '1.0.0' })],
  [undefined, validDraft({ cash: '', cash_need: 2 })],
  ['请输入续租提醒天数', validDraft({ expire_remind: '', actual_period_fee: '' })],
  ['请输入续租提醒天数', validDraft({ expire_remind: '1.5' })],
  ['请输入套餐单位价格', validDraft({ actual_period_fee: '' })],
  ['请输入正确的金额', validDraft({ buyout_fee: '一千' })],
  [undefined, validDraft()],
  ['请输入租赁套餐规格', draftWithCustomPackage({ sku: '', period_num: '' })],
  ['请输入租赁套餐周期', draftWithCustomPackage({ period_num: '' })],
  ['请输入租赁套餐周期', draftWithCustomPackage({ period_num: '3天' })],
  ['请输入租赁套餐费用', draftWithCustomPackage({})],
  ['请输入租赁套餐费用', draftWithCustomPackage({ period_fee: '0.00' })],
  ['请输入租赁套餐分佣基数', draftWithCustomPackage({ period_fee: '300' })],
  [undefined, draftWithCustomPackage({ period_num: '72.00', period_fee: '300.00', income_base: '0.00' })],
  ['请至少填写一个套餐的租金并开启', draftWithFixedPackage({})],
  ['请至少填写一个套餐的租金并开启', draftWithFixedPackage({ period_fee: '0.00' })],
  ['请至少填写一个套餐的租金并开启', draftWithFixedPackage({ period_fee: '800', if_show: false })],
  [undefined, draftWithFixedPackage({ period_fee: '800' })],
])('validates lease goods (%#) and returns the first error: %s', (reason, draft) => {
  expect(firstError(validateLeaseGoods(draft, false))).toBe(reason)
})

test('saves vehicles for rent without lease terms', () => {
  const draft = newLeaseGoods(1, true)
  Object.assign(draft, { pictures: ['a.png'] })
  Object.assign(draft.goods, { goods_name: '叉车', cate_id: '1' })
  expect(firstError(validateLeaseGoods(draft, true))).toBeUndefined()
  const { goods_spec, ...saved } = toLeaseGoodsPayload(draft, '2', true)
  expect(saved).toMatchObject({ cost_type: 1, rent_type: 4, cash_need: 1, cash: '' })
  expect(JSON.parse(goods_spec).map(({ if_show }: LeasePackage) => if_show)).toEqual(Array(8).fill(1))
})

test('keeps unknown fields and the sale status when saving stored lease goods', () => {
  const goods = { ...validDraft({ rent_type: '2' }).goods, goods_id: '9', rented: 7, if_show: 0 }
  const stored = [{ ...newLeasePackage('周末', '3'), period_fee: '300', pay_type: '2', spec_id: '5' }]
  const reply = {
    ...{ code: 0, data: null, goods },
    goods_image: [{ image_url: 'a.png' }, { image_url: 'b.png' }],
    goods_spec: [...stored],
  }
  const draft = toLeaseGoodsDraft(reply, false)!
  expect(draft.fixedPackages).toHaveLength(8)
  draft.customPackages.push(newLeasePackage('一周', '7'))
  const { goods_spec, ...saved } = toLeaseGoodsPayload(draft, '2', false)
  expect(saved).toEqual({ ...goods, image_urls: 'a.png,b.png' })
  const waiting = { ...newLeasePackage('一周', '7'), pay_type: '2', if_show: false }
  expect(JSON.parse(goods_spec)).toEqual([...stored, waiting])

  // The package without a rent was saved as switched off. When the goods are opened again, it is switched on, so that the user
  // only has to enter a rent to offer it.
  const { customPackages } = toLeaseGoodsDraft({ ...reply, goods_spec: JSON.parse(goods_spec) }, false)!
  expect(customPackages.map(({ if_show }) => if_show)).toEqual([1, 1])
})

test('accepts stored rental packages without a price and saves them unchanged', () => {
  const goods = { ...validDraft().goods, goods_id: '9' }
  const goods_spec = [
    newLeasePackage('包年', '8760'),
    { ...newLeasePackage('包月', '720'), if_show: false as const },
  ]
  const stored = () =>
    toLeaseGoodsDraft(
      { code: 0, data: null, goods, goods_image: [{ image_url: 'a.png' }], goods_spec },
      false,
    )!
  const draft = stored()
  draft.goods.goods_name = '冰柜'
  expect(firstError(validateLeaseGoods(draft, false, stored()))).toBeUndefined()
  expect(JSON.parse(toLeaseGoodsPayload(draft, '2', false).goods_spec)).toEqual(goods_spec)
  draft.fixedPackages[0]!.period_fee = '1,5'
  expect(firstError(validateLeaseGoods(draft, false, stored()))).toBe('请输入正确的金额')
})

test('keeps both changes if two users change the prices of different rental packages', () => {
  const read = validDraft()
  const [mine, theirs] = [deepCopy(read), deepCopy(read)]
  mine.fixedPackages[1]!.period_fee = '900'
  theirs.fixedPackages[2]!.period_fee = '40'
  Object.assign(theirs.goods, { period: 2, period_str: '天', actual_period_fee: '40' })
  const { goods, fixedPackages, customPackages } = mergeChanges(read, mine, theirs, leaseGoodsMergeRules)
  expect(fixedPackages.map(({ period_fee }) => period_fee)).toEqual(['', '900', '40', '', '', '', '', ''])
  expect(customPackages).toEqual([newLeasePackage()])
  expect(goods).toEqual(theirs.goods)

  mine.goods.actual_period_fee = '7'
  expect(mergeChanges(read, mine, theirs, leaseGoodsMergeRules).goods).toMatchObject({
    period_str: '小时',
    actual_period_fee: '7',
  })
})

test('opens stored lease goods that contain only an id and a name', () => {
  const reply = { code: 0, data: null, goods_image: null, goods_spec: null }
  expect(toLeaseGoodsDraft(reply, false)).toBeNull()
  const goods = { goods_id: '9', goods_name: '冷藏柜' } as LeaseGoods
  const draft = toLeaseGoodsDraft({ ...reply, goods }, false)!
  expect(draft).toMatchObject({ pictures: [], payType: 1, goods: { goods_name: '冷藏柜', period: 1 } })
  expect(draft.goods).not.toHaveProperty('goodsType')
})
