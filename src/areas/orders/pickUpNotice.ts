import { unwrap } from '@/api/reply'
import { createSendOnce } from '@/components/requests/lostAnswers'
import { config } from '@/config'
import { prepareGoodsSpu } from './api/orders'

const newPickUpCode = () =>
  Array.from(crypto.getRandomValues(new Uint32Array(4)), (number) => number % 10).join('')

const sendOnce = createSendOnce()

/** Sends an SMS that the goods are ready, with a code for the pickup. */
export const sendPickUpNotice = (orderId: string, phone?: string | null): Promise<unknown> =>
  sendOnce(orderId, () =>
    unwrap(
      prepareGoodsSpu({ phone: phone ?? '', paramsMap: { code: newPickUpCode() }, ...config.pickUpNotice }),
      '取货短信未发送',
    ),
  )
