import { requireSingleShopId, singleShopId } from '@/api/chosenShop'
import { deliveryRequest } from '@/api/clients/delivery'
import { scriptRequest } from '@/api/clients/signed'
import { verificationCode } from '@/api/prints'
import { isSuccess, ReplyError, unwrap } from '@/api/reply'
import { getDeliveryNoteDetail } from '@/areas/orders/api/deliveryNotes'
import { tryBriefly } from '@/components/requests/lostAnswers'
import { config } from '@/config'
import { t } from '@/locales'
import { confirm, showAlert, toast } from '@/platform/dialogs'
import { showPermissionSpecification } from '@/platform/permissions'
import { open } from '@/platform/router'
import { openCodeScanner } from '@/platform/scanner'
import { currentShop } from '@/store/records'
import { bindPrintDevice } from './api/printers'
import { parseScannedCode } from './parseScannedCode'
import type { ScanRules, ScanAction } from './parseScannedCode'

/** Scans a QR code and performs its action. */
export async function scanAndHandleCode(rules: ScanRules): Promise<void> {
  if (rules.explainsPermission)
    await showPermissionSpecification(
      '获取权限',
      'App需要使用相机、相册，以便正常使用扫码、从相册识别二维码等功能',
      'CAMERA',
    )
  const text = await openCodeScanner()
  if (!text) return
  const action = parseScannedCode(text, singleShopId(), rules)
  if (action) return runScanAction(action)
  const word = '这个码不能在这里使用，请核对后重新扫描'
  if (rules.isAwayFromShop) toast(word)
  else void showAlert(word)
}

/**
 * Returns a summary of the delivered goods for the success message. The user hasn't seen the goods before, because they are added
 * to the stock immediately after the scan.
 */
async function deliveryNoteText(id: string): Promise<string> {
  const note = await tryBriefly(() => getDeliveryNoteDetail(id))
  const goods = note?.data?.goods_list?.map((one) => `${one.spu_name}×${one.now_quantity}`) ?? []
  const more = goods.length > 3 ? `等${goods.length}种` : ''
  return goods.length ? goods.slice(0, 3).join('、') + more : `发货单${id}`
}

async function runScanAction(action: NonNullable<ScanAction>): Promise<void> {
  switch (action.do) {
    case 'open':
      return open(action.route, action.query)
    case 'refuse another shop':
      // Throws an error if several shops are selected. Otherwise, the app would say that the order belongs to another shop, which
      // may be wrong.
      requireSingleShopId()
      return void showAlert(t('index.isShopOrder'))
    case 'bind a printer': {
      const shopId = requireSingleShopId()
      const { terminalNum, terminalKey } = action
      // Customers could show the QR code of their own printer, which would then print the shop's receipts. So the user has to
      // confirm.
      const question = `确定将打印机 ${terminalNum} 绑定到${currentShop().name || '当前门店'}吗？绑定后它会打印门店的小票。`
      if (!(await confirm(question, '绑定'))) return
      const machineType = config.printerMachineType
      await unwrap(bindPrintDevice({ shopId, terminalNum, terminalKey, type: 3, machineType }))
      return toast('绑定成功')
    }
    case 'stock in': {
      const description = deliveryNoteText(action.id)
      const { code, msg } = await deliveryRequest('Inventory.codeInventory', {
        shop_id: requireSingleShopId(),
        id: action.id,
      })
      if (!isSuccess({ code })) throw new ReplyError(msg)
      return toast(`${msg || '入库成功'}：${await description}`)
    }
    case 'write off a print': {
      const { status, message } = await verificationCode({ code: action.id, store_id: requireSingleShopId() })
      if (status !== 0) throw new ReplyError(message)
      return toast(`核销成功：${action.id}`, { icon: 'success' })
    }
    case 'hand over a delivery': {
      const options = { httpMethod: 'POST', route: '/trade/router/rest' } as const
      await unwrap(scriptRequest('Trade.order_cancelSelfPickup', { id: action.id }, options))
      return toast(`提货成功：提货单${action.id}`)
    }
  }
}
