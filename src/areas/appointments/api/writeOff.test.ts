/*
 * Follows one appointment from its QR code to its completion, switching accounts on the way to
 * show that the owning shop matters. Status 2 before and status 4 after frame the attempts.
 */
import { expect, test } from 'vitest'
import { sampleIdGenerator } from '../../../../sandbox/framework/values.ts'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('completes an appointment only once, and only for the shop that owns it', async () => {
  const { adminGetShopStaff, appointOrderList, phpAppQrDetail, writeoffOrder } = await import('./writeOff')
  await back.signIn('salon')
  const orderId = sampleIdGenerator('appointorder')()
  const { data: appointment } = await appointOrderList({ orderId })
  expect(appointment).toMatchObject({ orderId, status: 2 })
  const { data: code } = await phpAppQrDetail({ orderId })
  expect(await (await fetch(code.url)).text()).toContain('<svg')

  const { data: staff } = await adminGetShopStaff({ shopId: appointment.shopId! })
  // A function, so that the identical request can be sent three times and only the signed-in user
  // or the appointment's state differs.
  const writeOff = () => writeoffOrder({ orderId, writeOffUserId: staff[1]!.staffId })
  await back.signIn('owner')
  // This refusal must leave the appointment untouched, or the salon's attempt below would fail
  // too.
  expect(await writeOff()).toMatchObject({ code: 1, msg: '不是该门店的订单' })
  await back.signIn('salon')
  expect(await writeOff()).toMatchObject({ code: 0 })
  expect(await writeOff()).toMatchObject({ code: 1, msg: '该订单已取消或者不可用！' })
  expect((await appointOrderList({ orderId })).data).toMatchObject({
    status: 4,
    shopStaff: staff[1]!.staffName,
  })
})
