/*
 * Reads and writes technician profiles and consultation fees in the `technicians` table.
 * `saveTechnicianProfile` creates or replaces the row of one user, while the endpoints look rows
 * up by `user_id` and change only the fee and the `is_close` flag. The permission for technicians
 * to change their own fee isn't stored in a table. It lives in a set that the handlers share and
 * that starts out empty when the endpoints are registered.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'

/** Profile that a technician or an applicant enters in the app. */
export interface TechnicianProfile extends Fields {
  id?: string
  /** Addresses of the pictures, separated by commas. */
  profession_picture: string
  identity_card_picture: string
}

/**
 * Saves the profile of a technician. Keeps the stored status, score and consultation fee, which technicians can't change in their
 * profile.
 */
export function saveTechnicianProfile(
  { shops, technicians }: Store,
  user: User,
  { id, ...profile }: TechnicianProfile,
): void {
  // Takes the two picture texts out of `facts`, because the record stores them as lists:
  // `a.png,b.png` becomes two entries.
  const { profession_picture = '', identity_card_picture = '', ...facts } = profile
  const stored = technicians.rows.find((one) => one.user_id === user.id)
  // A user without a profile has to send no id, and a user with one has to send exactly that id.
  // This keeps a form that was loaded before the profile existed from adding a second row for the
  // same user.
  if (id !== stored?.id) refuse('该技师信息已存在，请重新加载')
  // The defaults apply only to a new profile, which therefore starts with status 1, score 5 and
  // price 0.
  const { status = 1, score = 5, price = 0, is_close = 0 } = stored ?? {}
  // The order of the properties matters. An entered avatar replaces the one of the account because
  // `facts` comes after it. Everything below `facts` overrides what was entered, so a submitted
  // `status`, `price` or `shop_id` has no effect.
  const record = {
    avatar: user.avatar,
    ...facts,
    profession_picture: profession_picture.split(','),
    identity_card_picture: identity_card_picture.split(','),
    add_user_id: user.id,
    user_id: user.id,
    shop_id: user.shopId,
    shop_name: shops.get(user.shopId).name,
    status,
    score,
    price,
    is_close,
  }
  if (stored) technicians.change({ ...record, id })
  else technicians.add(record)
}

/**
 * One entry of `params` in a request to change fees. The price may arrive as text and is converted
 * to a number before it is stored.
 */
interface Fee {
  user_id: string
  /** The consultation fee as entered by the user. */
  price: string | number
  is_close: number
}

export const technicianProfileAndFeeEndpoints: EndpointGroup = (api, { shops, subjects, technicians }) => {
  /** Ids of the shops that allow their technicians to change their own consultation fee. */
  const shopsAllowingFeeChange = new Set<string>()

  api.script<{ bind_user_id: string }>('appoint.getAppointTechnician', ({ fields: { bind_user_id } }) => {
    const technician = technicians.rows.find((one) => one.user_id === bind_user_id)
    const subject = subjects.rows.find((one) => one.subject_id === bind_user_id)
    // A user without a profile gets an empty object, not an error.
    return technician ? { ...technician, project: subject?.projects ?? [] } : {}
  })

  api.script<{ shop_id: string }>('appoint.changeConfig', ({ fields: { shop_id } }) => ({
    is_change: Number(shopsAllowingFeeChange.has(shop_id)),
  }))

  api.script<Fields>('appoint.getAppointTechnicianList', ({ fields: { shop_id, user_id, page, limit } }) => {
    const { records, total } = paginate(technicians.rows, { shop_id, page, limit, user_id })
    // The reply calls the user's id `subject_id`. The permission is looked up by the shop of each
    // row, not by the requested shop.
    const list = records.map(({ user_id: subject_id, real_name, price, is_close, shop_id }) => ({
      subject_id,
      real_name,
      price,
      is_close,
      is_change: Number(shopsAllowingFeeChange.has(shop_id)),
    }))
    return { list, count: total }
  })

  api.script<{ params: Fee[]; is_super: number; is_change?: number; shop_id: string }>(
    'Appoint.changeAppintmentPrice',
    ({ user, fields: { params, is_super, is_change, shop_id } }) => {
      if (is_super && user?.type === '3') refuse('只有店铺可以设置所有技师的服务费')
      if (is_super) shops.getIfAllowed(shop_id)
      // Checks all entries before anything is saved. If the third of five fees is refused, the
      // first two stay unchanged as well.
      const fees = params.map(({ user_id, price, is_close }) => {
        const { id, ...stored } =
          technicians.rows.find((one) => one.user_id === user_id) ?? refuse('没有该技师')
        // Accepts `30`, `30.5` and `30.55`, but not `30.555`, `-5` or an empty text.
        if (!/^\d+(\.\d{1,2})?$/.test(String(price))) refuse(`${stored.real_name}的咨询费有误`)
        // A shop may set the fee of its own technicians. Technicians may only change their own
        // row, and without the shop's permission the price has to stay the same. With a stored
        // price of 30, sending `30.00` passes, so `is_close` can still be changed.
        const isAllowed = is_super
          ? stored.shop_id === shop_id
          : user_id === user?.id && (shopsAllowingFeeChange.has(shop_id) || Number(price) === stored.price)
        return isAllowed ? { id, price: Number(price), is_close } : refuse('不能修改该技师的服务费')
      })
      fees.forEach(technicians.change)
      // A missing or zero `is_change` withdraws the permission.
      if (is_super) shopsAllowingFeeChange[is_change ? 'add' : 'delete'](shop_id)
      return jsonResponse(scriptReply(0, '保存成功', null))
    },
  )
}
