/*
 * Checks the path of a business card from the stored record to the draft and back to the request,
 * and the order of the validation errors. The cases start from `stored`, a card without errors, or
 * from an empty card.
 */
import { expect, test } from 'vitest'
import { toBusinessCardDraft, toBusinessCardPayload, validateBusinessCard } from './businessCardDraft'

const own = { user_id: '7', shop_id: '3' }
/**
 * Mixes numbers, text and null, as stored cards may. It has exactly the fields of the payload, so
 * that it can be compared directly.
 */
const stored = {
  id: '1',
  ...own,
  avatar: 'a.png',
  name: '周宁',
  phone: '13800000012',
  weixin_code: 'wx',
  email: 'zhou#example.com',
  status: 2,
  if_show: '0',
  user_image: 'b.png,c.png',
  shop_msg: null,
  shop_name: '花店',
  shop_role: '店长',
  recommend_goods: null,
  back_image: 'd.png',
  if_show_weixin: '1',
}

test('sends the fields of an unchanged business card as they were loaded', () => {
  // The card's own shop "3" must win over "9" from the owner. `address` isn't part of the draft,
  // so the payload lacks it.
  const form = toBusinessCardDraft({ ...stored, address: '观前街 1 号' }, { ...own, shop_id: '9' })
  expect(form).toMatchObject({ email: 'zhou@example.com', user_image: ['b.png', 'c.png'] })
  // `toEqual` distinguishes null from "", so this also proves that null fields aren't replaced by
  // defaults.
  expect(toBusinessCardPayload(form)).toEqual(stored)
  expect(toBusinessCardPayload({ ...form, email: 'zhou@example.com ' })).toEqual(stored)
})

test('sends "owner: 1" with a new business card if the user has no shop', () => {
  expect(toBusinessCardPayload(toBusinessCardDraft({}, { ...own, shop_id: '' }))).toEqual({
    user_id: '7',
    shop_id: '',
    owner: 1,
    avatar: '',
    name: '',
    phone: '',
    weixin_code: '',
    email: '',
    status: '1',
    if_show: '1',
    user_image: '',
    shop_msg: '',
    shop_name: '',
    shop_role: '',
    recommend_goods: '1',
    back_image: '',
    if_show_weixin: '-1',
  })
})

// Many rows also break a field that is checked later, which proves the order of the errors.
// "zhou#example.com " passes, because "#" is decoded to "@" and the space is trimmed.
// "zhou#1#example.com" decodes to an address with two "@" and fails.
test.each<[object, string | undefined]>([
  [{}, undefined],
  [{ avatar: null, name: '' }, '请设置头像'],
  [{ name: '', shop_name: '' }, '请设置名片姓名'],
  [{ shop_name: null, shop_role: '' }, '请设置店铺名称'],
  [{ shop_role: '', phone: '' }, '请设置部门及岗位'],
  [{ phone: '', weixin_code: '' }, '请设置联系电话'],
  [{ phone: '0512-6522', weixin_code: '', email: '' }, '联系电话有误'],
  [{ weixin_code: '', email: '' }, '请设置微信号'],
  [{ email: null }, '请设置邮箱地址'],
  [{ email: 'zhou' }, '邮箱地址有误'],
  [{ email: 'zhou#example.com ' }, undefined],
  [{ email: 'zhou#1#example.com' }, '邮箱地址有误'],
])('validates a business card with %o and returns the first error: %s', (fields, first) => {
  const reasons = validateBusinessCard(toBusinessCardDraft({ ...stored, ...fields }, own))
  expect(Object.values(reasons).find(Boolean)).toBe(first)
})
