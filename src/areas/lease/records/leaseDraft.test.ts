import { expect, test } from 'vitest'
import { copyOf } from '@/common/json'
import { mergeChanges } from '@/common/merge'
import { draftOf, leaseGoodsToSave, leaseRules, missingIn, newLeaseGoods, newPackage } from './leaseDraft'
import type { LeaseDraft } from './leaseDraft'
import type { LeaseGoods, LeasePackage } from './leaseGoods'

const terms: Partial<LeaseGoods> = {
  ...{ goods_name: '冷藏柜', cate_id: '1', shop_id: '2' },
  ...{ cash: '100', expire_remind: '3', actual_period_fee: '60' },
}
/** New goods that can be saved: they are let by the month. */
const filled = (fields: Partial<LeaseGoods> = {}, rest: Partial<LeaseDraft> = {}): LeaseDraft => {
  const draft = newLeaseGoods(1, false)
  draft.fixedPackages[1]!.period_fee = '800'
  return { ...draft, pictures: ['a.png'], ...rest, goods: { ...draft.goods, ...terms, ...fields } }
}
const own = (fields: Partial<LeasePackage>) =>
  filled({ rent_type: '2' }, { customPackages: [{ ...newPackage('周末', '3'), ...fields }, newPackage()] })

const fixed = (fields: Partial<LeasePackage>) =>
  filled({}, { fixedPackages: [newPackage('包年', '8760'), { ...newPackage('包月', '720'), ...fields }] })

const firstIn = (missing: Record<string, string | false>) => Object.values(missing).find(Boolean)

test.each<[string | undefined, LeaseDraft]>([
  ['请上传商品图片', newLeaseGoods(1, false)],
  ['请输入商品名称', filled({ goods_name: '', cate_id: '' })],
  ['请选择商品分类', filled({ cate_id: '', rent_type: '' })],
  ['请选择租赁计算模式', filled({ rent_type: '', shop_id: '' })],
  ['请选择店铺', filled({ shop_id: '', cash: '' })],
  ['请输入设备押金', filled({ cash: '', expire_remind: '' })],
  ['请输入正确的金额', filled({ cash: '1.0.0' })],
  [undefined, filled({ cash: '', cash_need: 2 })],
  ['请输入续租提醒天数', filled({ expire_remind: '', actual_period_fee: '' })],
  ['请输入续租提醒天数', filled({ expire_remind: '1.5' })],
  ['请输入套餐单位价格', filled({ actual_period_fee: '' })],
  ['请输入正确的金额', filled({ buyout_fee: '一千' })],
  [undefined, filled()],
  ['请输入租赁套餐规格', own({ sku: '', period_num: '' })],
  ['请输入租赁套餐周期', own({ period_num: '' })],
  ['请输入租赁套餐周期', own({ period_num: '3天' })],
  ['请输入租赁套餐费用', own({})],
  ['请输入租赁套餐费用', own({ period_fee: '0.00' })],
  ['请输入租赁套餐分佣基数', own({ period_fee: '300' })],
  [undefined, own({ period_num: '72.00', period_fee: '300.00', income_base: '0.00' })],
  ['请至少填写一个套餐的租金并开启', fixed({})],
  ['请至少填写一个套餐的租金并开启', fixed({ period_fee: '0.00' })],
  ['请至少填写一个套餐的租金并开启', fixed({ period_fee: '800', if_show: false })],
  [undefined, fixed({ period_fee: '800' })],
])('goods %# are refused with %s', (reason, draft) => {
  expect(firstIn(missingIn(draft, false))).toBe(reason)
})

test('vehicles are let without terms', () => {
  const draft = newLeaseGoods(1, true)
  Object.assign(draft, { pictures: ['a.png'] })
  Object.assign(draft.goods, { goods_name: '叉车', cate_id: '1' })
  expect(firstIn(missingIn(draft, true))).toBeUndefined()
  const { goods_spec, ...saved } = leaseGoodsToSave(draft, '2', true)
  expect(saved).toMatchObject({ cost_type: 1, rent_type: 4, cash_need: 1, cash: '' })
  expect(JSON.parse(goods_spec).map(({ if_show }: LeasePackage) => if_show)).toEqual(Array(8).fill(1))
})

test('stored goods go back whole, and stay off the shelf', () => {
  const goods = { ...filled({ rent_type: '2' }).goods, goods_id: '9', rented: 7, if_show: 0 }
  const stored = [{ ...newPackage('周末', '3'), period_fee: '300', pay_type: '2', spec_id: '5' }]
  const reply = {
    ...{ code: 0, data: null, goods },
    goods_image: [{ image_url: 'a.png' }, { image_url: 'b.png' }],
    goods_spec: [...stored],
  }
  const draft = draftOf(reply, false)!
  expect(draft.fixedPackages).toHaveLength(8)
  draft.customPackages.push(newPackage('一周', '7'))
  const { goods_spec, ...saved } = leaseGoodsToSave(draft, '2', false)
  expect(saved).toEqual({ ...goods, image_urls: 'a.png,b.png' })
  const waiting = { ...newPackage('一周', '7'), pay_type: '2', if_show: false }
  expect(JSON.parse(goods_spec)).toEqual([...stored, waiting])

  // It is offered as soon as it has a rent.
  const { customPackages } = draftOf({ ...reply, goods_spec: JSON.parse(goods_spec) }, false)!
  expect(customPackages.map(({ if_show }) => if_show)).toEqual([1, 1])
})

test('packages that were stored without rents keep nobody from saving, and go out as they came', () => {
  const goods = { ...filled().goods, goods_id: '9' }
  const goods_spec = [newPackage('包年', '8760'), { ...newPackage('包月', '720'), if_show: false as const }]
  const stored = () =>
    draftOf({ code: 0, data: null, goods, goods_image: [{ image_url: 'a.png' }], goods_spec }, false)!
  const draft = stored()
  draft.goods.goods_name = '冰柜'
  expect(firstIn(missingIn(draft, false, stored()))).toBeUndefined()
  expect(JSON.parse(leaseGoodsToSave(draft, '2', false).goods_spec)).toEqual(goods_spec)
  draft.fixedPackages[0]!.period_fee = '1,5'
  expect(firstIn(missingIn(draft, false, stored()))).toBe('请输入正确的金额')
})

test('two colleagues change the price of one package each, and one of them the unit', () => {
  const read = filled()
  const [mine, theirs] = [copyOf(read), copyOf(read)]
  mine.fixedPackages[1]!.period_fee = '900'
  theirs.fixedPackages[2]!.period_fee = '40'
  Object.assign(theirs.goods, { period: 2, period_str: '天', actual_period_fee: '40' })
  const { goods, fixedPackages, customPackages } = mergeChanges(read, mine, theirs, leaseRules)
  expect(fixedPackages.map(({ period_fee }) => period_fee)).toEqual(['', '900', '40', '', '', '', '', ''])
  expect(customPackages).toEqual([newPackage()])
  expect(goods).toEqual(theirs.goods)

  mine.goods.actual_period_fee = '7'
  expect(mergeChanges(read, mine, theirs, leaseRules).goods).toMatchObject({
    period_str: '小时',
    actual_period_fee: '7',
  })
})

test('the back end may know nothing of stored goods but their name', () => {
  const reply = { code: 0, data: null, goods_image: null, goods_spec: null }
  expect(draftOf(reply, false)).toBeNull()
  const goods = { goods_id: '9', goods_name: '冷藏柜' } as LeaseGoods
  const draft = draftOf({ ...reply, goods }, false)!
  expect(draft).toMatchObject({ pictures: [], payType: 1, goods: { goods_name: '冷藏柜', period: 1 } })
  expect(draft.goods).not.toHaveProperty('goodsType')
})
