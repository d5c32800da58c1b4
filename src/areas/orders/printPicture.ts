import { cancelPrintTime, getPrintInfo } from '@/api/prints'
import { ReplyError, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { currentLoginNumber } from '@/store/service'
import { getPrintingInfo, printImage } from './api/printing'

/** Milliseconds between two requests for the status of a print. */
const POLL_INTERVAL = 3000

const waitForNextPoll = () => new Promise((resolve) => setTimeout(resolve, POLL_INTERVAL))

/** Waits until a picture is printed. Returns undefined if the back end doesn't know the result or the user has signed out. */
async function waitForPrintResult(
  taskId: string,
  shopId: string,
): Promise<'SUCCESS' | 'FAILURE' | undefined> {
  for (const login = currentLoginNumber(); login === currentLoginNumber(); await waitForNextPoll())
    try {
      const { code, data } = await getPrintingInfo({ taskId, shopId })
      if (!is(code, 0)) return undefined
      const state = data?.data?.task_state
      if (state === 'FAILURE' || (state === 'SUCCESS' && is(data?.code, 200))) return state
    } catch (error) {
      // Connection errors are ignored, because the printer continues without the phone.
      if (!(error instanceof Failure)) throw error
    }
  return undefined
}

const watchedTaskIds = new Set<string>()

/**
 * Waits for a print and shows the result, even if the page is closed. After a successful print, reduces the number of prints that
 * the shop has left. Each print is only watched once, so that it isn't counted twice.
 */
async function showPrintResult(taskId: string, shopId: string): Promise<void> {
  if (watchedTaskIds.has(taskId)) return
  watchedTaskIds.add(taskId)
  await waitForNextPoll()
  toast('打印中', { icon: 'busy', place: 'bottom', time: 30_000 })
  const end = await waitForPrintResult(taskId, shopId)
  watchedTaskIds.delete(taskId)
  if (end === 'FAILURE') toast('打印失败', { icon: 'fail' })
  if (end !== 'SUCCESS') return
  toast('打印成功', { icon: 'success' })
  await cancelPrintTime({ store_id: shopId })
}

const sendOnce = createSendOnce()

/** Prints a customer's picture in the shop of the order, if the shop has prints left. */
export async function printPicture(imgUrl: string, shopId: string): Promise<void> {
  const { status, message, data } = await getPrintInfo({ store_id: shopId })
  if (!is(status, 0)) throw new ReplyError(message)
  const times = data?.data?.available_times
  if (is(times, 0)) return toast('您的打印次数已用完，请充值')
  // If the response doesn't contain the number of remaining prints, printing isn't allowed.
  if (!times) throw new ReplyError('')
  const task = await sendOnce(imgUrl, () => unwrap(printImage({ shopId, imgUrl })))
  toast('开始打印')
  void showPrintResult(task?.data?.task_id ?? '', shopId)
}
