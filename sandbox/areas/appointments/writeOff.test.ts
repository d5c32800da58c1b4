import { expect, test } from 'vitest'
import { sendAsOwner, setUpTestShop, store } from '../../setUpTestShop.ts'

setUpTestShop()

test('what a clerk who has left was booked for is credited to whoever the shop names', async () => {
  const { appointments, subjects, users } = store
  const booked = appointments.rows.find(({ status }) => status === 2)!
  const { subject_id } = subjects.get(booked.appoint_id)
  const clerk = users.get(subject_id)
  const named = async () => {
    const { shopStaffId } = await sendAsOwner('GET', `/workorder/appointOrder/detail?orderId=${booked.id}`)
    const path = `/workorder/appointShopStaff/adminGetShopStaff?shopId=${booked.shop_id}`
    const staff: { staffId: string }[] = await sendAsOwner('GET', path)
    return [shopStaffId, staff.some(({ staffId }) => staffId === clerk.id)]
  }
  expect(await named()).toEqual([clerk.id, true])
  clerk.closed = true
  expect(await named()).toEqual([null, false])
})
