/*
 * Closes the account of a booked worker and checks that both the appointment's details and the
 * shop's staff list stop offering this worker.
 */
import { expect, test } from 'vitest'
import {
  requestAsTestShopOwner,
  setUpBackEndBeforeEachTest,
  store,
} from '../../setUpBackEndBeforeEachTest.ts'

setUpBackEndBeforeEachTest()

test('suggests no worker for an appointment if the booked worker no longer has an account', async () => {
  const { appointments, subjects, users } = store
  const booked = appointments.rows.find(({ status }) => status === 2)!
  const { subject_id } = subjects.get(booked.appoint_id)
  const clerk = users.get(subject_id)
  // Requests both replies anew on each call, so the states before and after closing can be
  // compared.
  const named = async () => {
    const { shopStaffId } = await requestAsTestShopOwner(
      'GET',
      `/workorder/appointOrder/detail?orderId=${booked.id}`,
    )
    const path = `/workorder/appointShopStaff/adminGetShopStaff?shopId=${booked.shop_id}`
    const staff: { staffId: string }[] = await requestAsTestShopOwner('GET', path)
    return [shopStaffId, staff.some(({ staffId }) => staffId === clerk.id)]
  }
  // Without this check, the last one could pass even if the worker had never been offered.
  expect(await named()).toEqual([clerk.id, true])
  clerk.closed = true
  expect(await named()).toEqual([null, false])
})
