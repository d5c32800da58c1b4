/*
 * Follows goods through the editor's data functions: a draft comes from `newGoods` or from a
 * stored record, is validated, and is converted into the payload for the back end. The first tests
 * check which error is reported first, and how validation narrows when an earlier draft is given
 * for comparison. The others check the payload: what is dropped, converted or kept, and that
 * unknown fields and null lists in stored records do no harm.
 */
import { expect, test } from 'vitest'
import { toGoodsDraft, toGoodsPayload, validateGoods, newGoods } from './goodsDraft'
import type { GoodsDraft } from './goodsDraft'
import type { GoodsSpu } from './goodsSpu'

const place = { tenantId: 't', isLeaseApp: false }

/** Returns new goods that pass the validation. `fields` replace the default values. */
const validGoods = (type: number, fields: Partial<GoodsDraft> = {}): GoodsDraft => ({
  ...newGoods(type),
  name: '苹果',
  picUrls: ['a.png'],
  startSaleNum: '1',
  oneSku: { enable: '1', salesPrice: '0', stock: 0 },
  ...fields,
})

const service = newGoods(2).serviceExp!
/**
 * The second service has no count. The payload is expected to leave it out, so only id 7 is saved.
 */
const card = {
  ...newGoods(5).packageExp!,
  spus: [
    { id: '7', count: '3' },
    { id: '8', count: '' },
  ],
}
const pack = { ...newGoods(3).couponExp!, couponInfos: [{ id: '9', name: '满减券', count: '2' }] }
/**
 * Only 21 is checked, so a saved spec holds that value alone, with its `name` stored as `value`.
 */
const spec = {
  id: '11',
  value: '颜色',
  leaf: [
    { id: '21', name: '红', checked: true },
    { id: '22', name: '绿' },
  ],
}

// An undefined result means that the goods pass. A maximum of 9 is refused when at least 10 must
// be bought, but a maximum of 0 is accepted.
test.each<[GoodsDraft, string | undefined]>([
  [newGoods(1), '请输入商品名称'],
  [validGoods(1, { picUrls: [] }), '请选择商品主图'],
  [validGoods(1, { oneSku: { stock: 1 } }), '销售价不能小于0'],
  [validGoods(1, { oneSku: { salesPrice: '-1', stock: 1 } }), '销售价不能小于0'],
  [validGoods(1, { oneSku: { salesPrice: '12.345', stock: 1 } }), '销售价最多保留两位小数'],
  [validGoods(1, { oneSku: { salesPrice: '1' } }), '请输入商品库存'],
  [validGoods(1, { oneSku: { salesPrice: '1', stock: '-1' } }), '库存不能小于0'],
  [validGoods(1, { oneSku: { salesPrice: '1', stock: '10.999' } }), '请输入正确的库存'],
  [validGoods(1, { startSaleNum: '' }), '请输入起售数量'],
  [validGoods(1, { pointsDeductSwitch: '1' }), '请输入积分抵扣比例'],
  [validGoods(1, { pointsDeductSwitch: 1, pointsDeductScale: 5 }), '请输入积分抵扣规则'],
  [
    validGoods(1, { pointsDeductSwitch: 1, pointsDeductScale: 500, pointsDeductAmount: 1 }),
    '积分抵扣比例应为0-100',
  ],
  [validGoods(1, { pointsGiveSwitch: true }), '请输入积分赠送数量'],
  [validGoods(1, { startSaleNum: '10', maxBuyNum: 9 }), '最大购买数不能小于起售数量'],
  [validGoods(1, { startSaleNum: '10', maxBuyNum: 0 }), undefined],
  [validGoods(1), undefined],
  [validGoods(1, { specType: 1, oneSku: {} }), '请选择规格值'],
  [validGoods(1, { specType: 1, spuSpec: [spec], skus: [{ salesPrice: '' }] }), '请设置每个规格的销售价'],
  [
    validGoods(1, { specType: 1, spuSpec: [spec], skus: [{ salesPrice: 0, stock: '' }] }),
    '请设置每个规格的库存',
  ],
  [validGoods(1, { specType: 1, spuSpec: [spec], skus: [{ salesPrice: 0, stock: '0' }] }), undefined],
  [validGoods(1, { specType: 1, spuSpec: [spec], skus: [{ salesPrice: 0, stock: -1 }] }), '库存不能小于0'],
  [validGoods(2), '请输入服务时长'],
  [
    validGoods(2, { serviceExp: { ...service, serviceTime: '60', effectiveType: '2', effectiveValue: '0' } }),
    '请输入有效期',
  ],
  [validGoods(20, { packagingAmount: '-1' }), '请输入正确的打包费'],
  [validGoods(20, { packagingAmount: '1.5.2' }), '请输入正确的打包费'],
  [validGoods(5), '请选择服务商品'],
  [validGoods(5, { packageExp: { ...card, effectiveType: '2' } }), '请输入有效期'],
  [validGoods(5, { packageExp: { ...card, isAllShop: 0 } }), '请选择店铺'],
  [validGoods(5, { packageExp: card }), undefined],
  [validGoods(5, { packageExp: { ...card, spus: [{ id: '7', count: '-1' }] } }), '请输入正确的服务数量'],
  [validGoods(3), '请选择优惠券'],
  [validGoods(3, { couponExp: { ...pack, couponInfos: [] } }), '请选择优惠券'],
  [
    validGoods(3, { couponExp: { ...pack, couponInfos: [{ id: '9', name: '满减券', count: '1.5' }] } }),
    '请输入优惠券数量',
  ],
  [validGoods(3, { couponExp: pack }), undefined],
])('finds the first missing or invalid field of goods (%#)', (goods, problem) => {
  // Falsy entries are skipped, so this picks the first real message. The order of the entries
  // therefore matters: new goods have several gaps, and the name must be reported first.
  expect(Object.values(validateGoods(goods)).find(Boolean)).toBe(problem)
})

test('checks only the changed fields of stored goods, but all required fields of new goods', () => {
  // These SKUs hold values that the table above refuses, such as a negative stock and a price with
  // three decimals. They stand for faults that are already stored.
  const skus = [
    { id: '3', salesPrice: null, stock: -2 },
    { id: '4', salesPrice: '1.255', stock: null },
  ]
  const several = validGoods(5, {
    ...{ id: '9', specType: 1, spuSpec: [spec], skus },
    packageExp: { ...card, spus: [{ id: '7', count: '-1' }] },
  })
  const problem = (goods: GoodsDraft, before = several) =>
    Object.values(validateGoods(goods, before)).find(Boolean)
  // Nothing differs from `before`, so neither the SKUs nor the service count of -1 may block
  // saving.
  expect(problem({ ...several, name: '苹果' })).toBeUndefined()
  // The added SKU has no stored counterpart, so its empty price is reported.
  expect(problem({ ...several, skus: [...skus, { salesPrice: '' }] })).toBe('请设置每个规格的销售价')
  // Only the stock of the first SKU changes, from -2 to -3. Its missing price is unchanged and
  // stays unreported, although prices otherwise come before stocks.
  expect(problem({ ...several, skus: [{ ...skus[0]!, stock: -3 }, skus[1]!] })).toBe('库存不能小于0')

  const fresh = newGoods(1)
  const priced = { ...validGoods(1), oneSku: { ...fresh.oneSku, salesPrice: '5' } }
  // The stock is the same in both drafts, yet it is demanded, because new goods must have all
  // required fields.
  expect(problem(priced, fresh)).toBe('请输入商品库存')
})

test.each<[string, GoodsDraft, object]>([
  ['goods without specs have one SKU', validGoods(1), { skus: [{ salesPrice: '0' }], specType: 0, shelf: 1 }],
  [
    'only selected spec values are saved',
    validGoods(1, {
      specType: true,
      spuSpec: [spec, { leaf: [] }],
      skus: [{ salesPrice: '1' }, { salesPrice: '2' }],
    }),
    {
      specType: 1,
      skus: [{ salesPrice: '1' }, { salesPrice: '2' }],
      spuSpec: [{ id: '11', value: '颜色', leaf: [{ id: '21', value: '红' }] }],
    },
  ],
  [
    'service settings are saved both inside and outside of `serviceExp`',
    validGoods(2, { serviceExp: { ...service, serviceTime: '60', isReserve: true } }),
    { serviceTime: '60', isReserve: 1, effectiveType: '1', serviceExp: { serviceTime: '60', isReserve: 1 } },
  ],
  [
    'a card that is valid in some shops contains their ids',
    validGoods(5, { packageExp: { ...card, isAllShop: 0, shopIds: [{ id: '5', name: '店' }] } }),
    { shopIds: ['5'], packageExp: { isAllShop: 0, spus: [{ id: '7', count: '3' }] } },
  ],
  ['dishes have additional flags', validGoods(20, { foodType: true }), { foodType: 1, foodType02: 0 }],
  [
    'only the last category of the chosen path is saved',
    validGoods(1, {
      $goodsSpuShopCategoryList: [
        { id: '1', name: '水果' },
        { id: '2', name: '苹果' },
      ],
    }),
    { goodsSpuShopCategoryList: [{ cateId: '2' }] },
  ],
])('converts goods for the back end: %s', (_, draft, saved) => {
  // Kept as text, because a reference to the draft would show any change made inside it on both
  // sides.
  const before = JSON.stringify(draft)
  // `toMatchObject` ignores additional fields but compares the length of arrays. This proves that
  // unselected values, specs without values and services without a count are gone.
  expect(toGoodsPayload(draft, place)).toMatchObject(saved)
  // A failed save is repeated with the same draft, so the conversion must not change the draft.
  expect(JSON.stringify(draft)).toBe(before)
})

/**
 * Has an `unknown` field both at the top and inside the SKU, and a category entry with an id of
 * its own, to show that saving loses none of them.
 */
const stored = {
  id: '9',
  name: '苹果',
  goodsType: 1,
  specType: '0',
  skus: [{ id: '3', salesPrice: '5', stock: 2, unknown: 'sku' }],
  picUrls: ['a.png'],
  startSaleNum: 1,
  goodsSpuShopCategoryList: [{ cateId: '2', id: '77' }],
  serviceExp: null,
  unknown: { deep: true },
}

test('keeps unknown fields of stored goods when saving', () => {
  const draft = toGoodsDraft(stored, [])
  draft.oneSku.salesPrice = '6'
  // The text "0" of `specType` comes back as a number, so it is listed again after the stored
  // fields.
  expect(toGoodsPayload(draft, place)).toMatchObject({
    ...stored,
    specType: 0,
    skus: [{ id: '3', salesPrice: '6', stock: 2, unknown: 'sku' }],
  })
})

test('keeps the specs and SKUs of goods while the user switches specs off and on again', () => {
  const single = toGoodsDraft(stored, [])
  single.specType = 1
  // Goods loaded without specs have no values to choose from yet, so switching specs on must ask
  // for them.
  expect(validateGoods(single).spuSpec).toBe('请选择规格值')

  const skus = [
    { id: '3', salesPrice: '5', specs: [] },
    { id: '4', salesPrice: '7' },
  ]
  const several = toGoodsDraft({ ...stored, specType: 1, skus }, [spec])
  const before = toGoodsPayload(several, place)
  several.specType = 0
  several.oneSku.salesPrice = '1'
  // With specs off, the first SKU is saved under its id 3 with the price from `oneSku`, and the
  // second is left out.
  expect(toGoodsPayload(several, place)).toMatchObject({ specType: 0, skus: [{ id: '3', salesPrice: '1' }] })
  several.specType = 1
  // The price of 1 must not leak into the list: SKU 3 costs 5 again, and SKU 4 is back.
  expect(toGoodsPayload(several, place)).toEqual(before)
})

// Null lists of coupons and services open with one blank row, while lists of ids open empty. A
// missing `isAllShop` becomes 0.
test.each([
  [2, 'serviceExp', { serviceTime: '60', isReserve: null, consumablesIds: null }, { consumablesIds: [] }],
  [
    3,
    'couponExp',
    { couponInfos: null, transferRule: '2' },
    { couponInfos: [{ id: '' }], transferRule: '2' },
  ],
  [5, 'packageExp', { spus: null, shopIds: null }, { spus: [{ id: '' }], shopIds: [], isAllShop: 0 }],
] as const)(
  'opens and saves goods of type %i even if the stored record contains null instead of lists',
  (goodsType, block, given, filled) => {
    const gaps = { goodsType, picUrls: null, skus: null, [block]: given }
    // The cast is needed because the type of stored goods doesn't allow these nulls.
    const draft = toGoodsDraft({ ...stored, ...gaps } as unknown as GoodsSpu, [])
    expect(draft).toMatchObject({ picUrls: [], oneSku: { enable: '1' }, [block]: filled })
    // The results don't matter here. The test fails if validating or converting throws on such a
    // draft.
    validateGoods(draft)
    toGoodsPayload(draft, place)
  },
)

test('saves only the ids and names of the shops in which a package card is valid', () => {
  const listed = { id: '5', name: '店', bankAccount: '6222 0000' }
  const draft = validGoods(5, { packageExp: { ...card, isAllShop: 0, shopIds: [listed] } })
  // `toEqual` is deliberate: `toMatchObject` would accept the bank account as an additional field.
  expect(toGoodsPayload(draft, place).packageExp?.shopIds).toEqual([{ id: '5', name: '店' }])
})

test('removes the list of shops if a package card becomes valid in all shops', () => {
  const packageExp = { ...card, isAllShop: 0 as const, shopIds: [{ id: '5' }] }
  const draft = toGoodsDraft({ ...stored, goodsType: 5, packageExp }, [])
  expect(toGoodsPayload(draft, place)).toMatchObject({ shopIds: ['5'] })
  draft.packageExp!.isAllShop = 1
  // The spread puts an old top-level `shopIds` back into the draft, as a stored record may contain
  // one. The payload must override it instead of passing it on.
  expect(toGoodsPayload({ ...draft, ...{ shopIds: ['5'] } }, place)).toMatchObject({ shopIds: undefined })
})

test('adds addSecondCategoryToShop to all goods except dishes if the app belongs to a rental company', () => {
  // Tests for the key itself, so dishes fail even if the field is present with a false value.
  const isMarked = (type: number) =>
    'addSecondCategoryToShop' in toGoodsPayload(validGoods(type), { ...place, isLeaseApp: true })
  expect([1, 2, 3, 5, 20].map(isMarked)).toEqual([true, true, true, true, false])
})
