import { Refused } from '@/api/reply'
import { verificationCode } from '@/api/script/node'
import { requestPHP } from '@/api/util/admin'
import { request_PHP } from '@/api/util/delivery'
import { bindPrintDevice } from '@/areas/charging/api/devices'
import { config } from '@/config'
import { t } from '@/locales'
import { inform, loading, toast } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { showPermissionSpecification } from '@/platform/permissions'
import { open } from '@/platform/router'
import { scan } from '@/platform/scanner'
import { currentShop } from '@/store/records'
import { readScan } from './scanned'
import type { ScanRules, Wish } from './scanned'

/** Scans a code and does what it asks for. */
export async function sendCode(rules: ScanRules): Promise<void> {
  if (rules.explains)
    await showPermissionSpecification(
      '获取权限',
      'App需要使用相机、相册，以便正常使用扫码、从相册识别二维码等功能',
      'CAMERA',
    )
  const text = await scan()
  const shopId = currentShop().id
  if (text) await fulfil(readScan(text, shopId, rules), shopId!)
}

async function fulfil(wish: Wish, shopId: string): Promise<void> {
  switch (wish?.do) {
    case 'open':
      return open(wish.route, wish.query)
    case 'refuse another shop':
      return void inform(t('index.isShopOrder'))
    case 'tell':
      return void inform(wish.reason)
    case 'bind a printer': {
      const { terminalNum, terminalKey } = wish
      const machineType = config.printerMachineType
      const { code, msg } = await bindPrintDevice({ shopId, terminalNum, terminalKey, type: 3, machineType })
      return toast(code === 0 ? '绑定成功' : (msg ?? ''))
    }
    case 'stock in': {
      const fields = { shop_id: shopId, id: wish.id }
      const { msg } = await told(request_PHP('Inventory.codeInventory', fields))
      return toast(msg ?? '', { time: 2000 })
    }
    case 'write off a print': {
      const done = loading('核销中...')
      const answer = verificationCode({ code: String(wish.id) }).finally(done)
      const { status, message } = await told(answer)
      return status === 0 ? toast('核销成功', { icon: 'success' }) : toast(message ?? '')
    }
    case 'hand over a delivery': {
      const options = { httpMethod: 'POST', route: '/trade/router/rest' } as const
      const { code, msg } = await told(requestPHP('Trade.order_cancelSelfPickup', { id: wish.id }, options))
      return toast(code === 0 ? '提货成功' : (msg ?? ''))
    }
  }
}

/** These roads are silent when they fail, but whoever hands something over must know. */
const told = <Reply>(answer: Promise<Reply>): Promise<Reply> =>
  answer.catch((failure: Failure) => {
    const word = failure instanceof Refused && failure.message
    toast(word || '当前无网络，请刷新重试或者检查网络连接', { time: 2000 })
    throw failure
  })
