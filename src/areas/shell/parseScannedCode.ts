import { parseJsonWithLongIds } from '@/common/json'
import type { PageQuery } from '@/common/query'
import { base64decode } from '@/common/texts'
import type { Route } from '@/pages'

/** Determines which QR codes the scan button of a workbench accepts. */
export interface ScanRules {
  /** Whether QR codes of cloud printers are accepted. Scanning such a QR code binds the printer to the shop. */
  canBindPrinters?: true
  /** Whether QR codes are accepted that contain JSON with the fields `orderId` and `userId`. */
  acceptsOrderRecords?: true
  /** Whether the user works outside a shop. In this case, only QR codes of orders and of incoming goods are accepted. */
  isAwayFromShop?: true
  /** Whether the app shows an explanation before the phone asks for permission to use the camera. */
  explainsPermission?: true
}

export const scanRules = {
  shop: { canBindPrinters: true, acceptsOrderRecords: true },
  teacher: {},
  tenant: { isAwayFromShop: true, explainsPermission: true },
  worker: { isAwayFromShop: true },
} satisfies Record<string, ScanRules>

/** Actions that the back end performs immediately after a scan, without opening a page. */
type BackEndAction = 'stock in' | 'write off a print' | 'hand over a delivery'

/** The action for a scanned QR code, or undefined if the app doesn't know the code. */
export type ScanAction =
  | { do: 'open'; route: Route; query: PageQuery }
  | { do: 'bind a printer'; terminalNum: string; terminalKey: string }
  | { do: BackEndAction; id: string }
  | { do: 'refuse another shop' }
  | undefined

type CodeFields = Record<string, unknown>

export function parseScannedCode(text: string, shopId: string | undefined, rules: ScanRules): ScanAction {
  const printer = rules.canBindPrinters && parsePrinterCode(text)
  if (printer) return { do: 'bind a printer', ...printer }
  let code: CodeFields
  try {
    code = Object(parseJsonWithLongIds(text))
  } catch {
    return rules.isAwayFromShop || text.startsWith('h') ? parseOrderLink(text) : undefined
  }
  if (rules.isAwayFromShop) return parseCodeAwayFromShop(code, shopId)
  const shops = [code.afhalenId, code.shopId, code.shopIds, code.shop_id].flatMap((ids) =>
    String(ids).split(','),
  )
  if (!shopId || !shops.includes(shopId)) return { do: 'refuse another shop' }
  return (
    parseShopCode(code) ??
    parseOrderLink(text) ??
    (rules.acceptsOrderRecords && writeOffPageAction({ order_id: code.orderId, user_id: code.userId }))
  )
}

/**
 * Parses the number and the key of a printer from its QR code. The QR code contains an address, in which "?" is followed by six
 * unused characters and the text "number:key" as Base64.
 */
function parsePrinterCode(text: string) {
  if (!text.startsWith('https')) return undefined
  try {
    const code = base64decode(text.split('?')[1]!.slice(6))
    // The app shows the number in a question, so it must not be any text, e.g. about an invented payment.
    const [, terminalNum, terminalKey] = /^([\w-]+):([^:]+)/.exec(code) ?? []
    return terminalNum && terminalKey ? { terminalNum, terminalKey } : undefined
  } catch {
    return undefined
  }
}

/**
 * Keeps only fields that can be part of a page address: texts, numbers and booleans. Scanned codes can also contain objects or
 * null.
 */
const toQuery = (fields: CodeFields) =>
  Object.fromEntries(
    Object.entries(fields).filter((field): field is [string, string | number | boolean] =>
      ['string', 'number', 'boolean'].includes(typeof field[1]),
    ),
  )

function writeOffPageAction(query: {
  order_id: unknown
  user_id?: unknown
  type?: 2
  [field: string]: unknown
}): ScanAction {
  const { order_id, user_id, type } = query
  if (!order_id || !(user_id || type)) return undefined
  const route = 'assetPackage/pages/appointDetail/appointDetail'
  return { do: 'open', route, query: toQuery({ isSult: 'true', ...query }) }
}

const backEndAction = (type: BackEndAction, id: unknown): ScanAction =>
  id ? { do: type, id: String(id) } : undefined

function parseShopCode(code: CodeFields): ScanAction {
  const { orderId, isReserve, afhalenId, userPackageDetailId, spuId } = code
  // `type` is a number in some QR codes and a text in others.
  switch (String(code.type)) {
    case '2':
      return writeOffPageAction({ order_id: orderId, type: 2, isReserve })
    case '1':
      return writeOffPageAction({ order_id: orderId, type: 2, afhalenId })
    case '99':
      return backEndAction('stock in', code.id)
    case 'card_service': {
      const route = 'assetPackage/pages/appointDetail/cardService'
      return { do: 'open', route, query: toQuery({ userPackageDetailId, spuId }) }
    }
    case 'zk_qrcode':
      return backEndAction('write off a print', code.zkQrcode)
    case '3':
      return backEndAction('hand over a delivery', code.deliveryId)
  }
  return writeOffPageAction({ order_id: code.order_id, user_id: code.user_id })
}

function parseCodeAwayFromShop(code: CodeFields, shopId: string | undefined): ScanAction {
  const type = String(code.type)
  if (type === '2' && String(code.shopId) !== shopId) return { do: 'refuse another shop' }
  if (type === '2' || type === '1') return writeOffPageAction({ order_id: code.orderId, type: 2 })
  return type === '99' ? backEndAction('stock in', code.id) : undefined
}

/** Parses a link to an order. The ids of the order and the customer are query parameters. */
function parseOrderLink(text: string): ScanAction {
  const pieces = text.split('&')
  if (pieces.length < 2) return undefined
  const valueOf = (piece: string | undefined) => piece?.split('=')[1]
  return writeOffPageAction({
    order_id: valueOf(pieces.filter((piece) => piece.includes('order_id')).at(-1)),
    user_id: valueOf(pieces.find((piece) => piece.includes('user_id'))),
  })
}
