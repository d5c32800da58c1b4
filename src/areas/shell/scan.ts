import { currentShopId } from '@/api/chosenShop'
import { isTaken, Refused, taken } from '@/api/reply'
import { verificationCode } from '@/api/script/node'
import { requestPHP } from '@/api/util/admin'
import { request_PHP } from '@/api/util/delivery'
import { bindPrintDevice } from '@/areas/charging/api/devices'
import { config } from '@/config'
import { t } from '@/locales'
import { confirm, inform, toast } from '@/platform/dialogs'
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
  if (!text) return
  const wish = readScan(text, currentShop().id, rules)
  if (wish) return fulfil(wish)
  const word = '这个码不能在这里使用，请核对后重新扫描'
  if (rules.away) toast(word)
  else void inform(word)
}

async function fulfil(wish: NonNullable<Wish>): Promise<void> {
  switch (wish.do) {
    case 'open':
      return open(wish.route, wish.query)
    case 'refuse another shop':
      // On a dashboard no code is the right one.
      currentShopId()
      return void inform(t('index.isShopOrder'))
    case 'bind a printer': {
      const shopId = currentShopId()
      const { name = '当前门店' } = currentShop()
      const { terminalNum, terminalKey } = wish
      // A customer can hold such a code out, and his printer would get the receipts of all others.
      const question = `确定将打印机 ${terminalNum} 绑定到${name}吗？绑定后它会打印门店的小票。`
      if (!(await confirm(question, { confirmText: '绑定' }))) return
      const machineType = config.printerMachineType
      await taken(bindPrintDevice({ shopId, terminalNum, terminalKey, type: 3, machineType }))
      return toast('绑定成功')
    }
    case 'stock in': {
      const { code, msg } = await request_PHP('Inventory.codeInventory', {
        shop_id: currentShopId(),
        id: wish.id,
      })
      if (!isTaken({ code })) throw new Refused(msg)
      return toast(msg || '入库成功', { time: 2000 })
    }
    case 'write off a print': {
      const { status, message } = await verificationCode({ code: String(wish.id) })
      if (status !== 0) throw new Refused(message)
      return toast('核销成功', { icon: 'success' })
    }
    case 'hand over a delivery': {
      const options = { httpMethod: 'POST', route: '/trade/router/rest' } as const
      await taken(requestPHP('Trade.order_cancelSelfPickup', { id: wish.id }, options))
      return toast('提货成功')
    }
  }
}
