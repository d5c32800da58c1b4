/*
 * Checks what the app concludes when a request gets no response. Each API function goes through
 * `lose`, which reports whether the page was blocked and whether the failure says that the request
 * may have succeeded. Reads must give false for both, and writes true for both.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { blockPageDuringAction, isPageBlockedByLoading, dialogState } from '@/platform/dialogs'
import { startBackEnd } from '../../tests/backend'

const back = startBackEnd()
beforeEach(async () => {
  // The sign-in comes first, while the back end still answers.
  await back.signIn('owner')
  back.isDown = true
})
afterEach(() => {
  back.isDown = false
  // Empties the shared list in place, so that dialogs left by one test don't reach the next.
  dialogState.modals.splice(0)
})

/**
 * Sends a request that gets no response. Returns whether the request blocks the page, and whether the app thinks that it may have
 * succeeded.
 */
async function lose(ask: () => Promise<unknown>) {
  const end = blockPageDuringAction()
  const answer = ask()
  // Must be read before the `await`, while the request is still open. The surrounding action alone
  // doesn't make this true, since the reads expect false.
  const holds = isPageBlockedByLoading()
  // Turns the rejection into a value, so that its flag can be read. A reply object without the
  // flag would give undefined, which matches neither expected result.
  const { mayHaveSucceeded } = (await answer.catch((failure) => failure)) as { mayHaveSucceeded?: boolean }
  end()
  return { holds, mayHaveSucceeded }
}

test('treats a read request without a response as failed', async () => {
  const { getPrintInfo } = await import('@/api/prints')
  const { changeConfig } = await import('@/areas/appointments/api/consultationFees')
  const { showCardDetail } = await import('@/areas/community/api/cards')
  const { phpLessonIsFavorite } = await import('@/areas/courses/api/learning')
  const { getSignInfo } = await import('@/areas/courses/api/schedule')
  const { getConsultationQuestions } = await import('@/areas/orders/api/consultations')
  const { getDeliveryNoteDetail } = await import('@/areas/orders/api/deliveryNotes')
  const { getCTerminalSunCode } = await import('@/areas/shell/api/app')
  const { getTopUpRequests, sendWorkOrderCommand } = await import('@/areas/workOrders/api/workOrders')
  // The HTTP method can't decide what belongs here: `getPrintInfo` is sent as POST, but passes
  // `writes: false`.
  const reads = {
    getPrintInfo: () => getPrintInfo({ store_id: '1' }),
    changeConfig: () => changeConfig({}),
    showCardDetail: () => showCardDetail({ shop_id: '1' }),
    phpLessonIsFavorite: () => phpLessonIsFavorite({ lesson_id: '1' }),
    getSignInfo: () => getSignInfo({ course_list_id: '1' }),
    getQuestions: () => getConsultationQuestions('1', '1'),
    getInventoryInfo: () => getDeliveryNoteDetail('1'),
    getCTerminalSunCode: () => getCTerminalSunCode({ scene: '1', page: 'a' }),
    getTopUps: () => getTopUpRequests('1'),
    SeeWork: () => sendWorkOrderCommand('SeeWork', { order_no: '1' }),
  }
  // One request at a time, so that the loading state of one can't show up in `holds` of the next.
  for (const [name, read] of Object.entries(reads))
    expect(await lose(read), name).toEqual({ holds: false, mayHaveSucceeded: false })
})

test('treats a write request without a response as possibly successful, even if it uses GET', async () => {
  const { convertWorkOrder, operaFaultReport } = await import('@/areas/charging/api/faultReports')
  const { printImage } = await import('@/areas/orders/api/printing')
  const { quickRegister } = await import('@/areas/counter/api/buyers')
  const { updateBusinessStatus } = await import('@/areas/shell/api/businessStatus')
  const visit = { appointment_date: '', appointment_time: '', fault_apply_id: '1', user_id: '1' }
  const changes = {
    convertWorkOrder: () => convertWorkOrder(visit),
    operaFaultReport: () => operaFaultReport({ cmd: 'save', id: '1', status: 1 }),
    printImage: () => printImage({ shopId: '1', imgUrl: 'a.png' }),
    quickRegister: () => quickRegister({ userPhone: '1' }),
    updateBusinessStatus: () => updateBusinessStatus({ shopId: '1', status: 0 }),
  }
  // With `mayHaveSucceeded` set, `failureText` asks the user to check the latest records before
  // trying again, which avoids doing the same change twice.
  for (const [name, change] of Object.entries(changes))
    expect(await lose(change), name).toEqual({ holds: true, mayHaveSucceeded: true })
})
