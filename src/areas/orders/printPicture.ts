import { cancelPrintTime, getPrintInfo } from '@/api/prints'
import { ReplyError, unwrap } from '@/api/reply'
import { is } from '@/common/codes'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { toast } from '@/platform/dialogs'
import { Failure } from '@/platform/failure'
import { currentLoginNumber } from '@/store/service'
import { getPrintingInfo, printImage } from './api/printing'

/** Milliseconds between two questions about a print. */
const POLL_INTERVAL = 3000

const waitForNextPoll = () => new Promise((resolve) => setTimeout(resolve, POLL_INTERVAL))

/** Answers once the printer is through; with nothing when the back end can't say, or who has begun it has signed out. */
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
      // Printers go on while the phone has no connection.
      if (!(error instanceof Failure)) throw error
    }
  return undefined
}

const watchedTaskIds = new Set<string>()

/** Each print has one follower, which outlives the page: it takes the print off those that the shop has left. */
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

/** Prints a customer's picture in the shop that he has ordered from, as long as that has prints left. */
export async function printPicture(imgUrl: string, shopId: string): Promise<void> {
  const { status, message, data } = await getPrintInfo({ store_id: shopId })
  if (!is(status, 0)) throw new ReplyError(message)
  const times = data?.data?.available_times
  if (is(times, 0)) return toast('您的打印次数已用完，请充值')
  // Nobody knows whether the shop may print.
  if (!times) throw new ReplyError('')
  const task = await sendOnce(imgUrl, () => unwrap(printImage({ shopId, imgUrl })))
  toast('开始打印')
  void showPrintResult(task?.data?.task_id ?? '', shopId)
}
