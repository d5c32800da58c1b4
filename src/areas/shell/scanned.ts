import { readJson } from '@/common/json'
import type { PageQuery } from '@/common/query'
import { base64decode } from '@/common/texts'
import type { Route } from '@/pages'

/** What the scan button of a workbench understands. */
export interface ScanRules {
  /** The codes on cloud printers, which bind them to the shop. */
  canBindPrinters?: true
  /** Links that hold the order as a record. */
  acceptsOrderRecords?: true
  /** Away from a shop only its service orders and goods are scanned. */
  isAwayFromShop?: true
  /** The user reads what the camera is for before the phone asks. */
  explainsPermission?: true
}

export const scanRules = {
  shop: { canBindPrinters: true, acceptsOrderRecords: true },
  teacher: {},
  tenant: { isAwayFromShop: true, explainsPermission: true },
  worker: { isAwayFromShop: true },
} satisfies Record<string, ScanRules>

/** What the back end does at once with what the code names. */
type Deed = 'stock in' | 'write off a print' | 'hand over a delivery'

/** What a scanned text asks for; nothing when it is no code of ours. */
export type Wish =
  | { do: 'open'; route: Route; query: PageQuery }
  | { do: 'bind a printer'; terminalNum: string; terminalKey: string }
  | { do: Deed; id: string }
  | { do: 'refuse another shop' }
  | undefined

type Code = Record<string, unknown>

export function readScan(text: string, shopId: string | undefined, rules: ScanRules): Wish {
  const printer = rules.canBindPrinters && printerIn(text)
  if (printer) return { do: 'bind a printer', ...printer }
  let code: Code
  try {
    code = Object(readJson(text))
  } catch {
    return rules.isAwayFromShop || text.startsWith('h') ? orderInLink(text) : undefined
  }
  if (rules.isAwayFromShop) return readAway(code, shopId)
  const shops = [code.afhalenId, code.shopId, code.shopIds, code.shop_id].flatMap((ids) =>
    String(ids).split(','),
  )
  if (!shopId || !shops.includes(shopId)) return { do: 'refuse another shop' }
  return (
    readCode(code) ??
    orderInLink(text) ??
    (rules.acceptsOrderRecords && writeOff({ order_id: code.orderId, user_id: code.userId }))
  )
}

/** The address of a printer's code: behind "?" and six letters stand its number and key. */
function printerIn(text: string) {
  if (!text.startsWith('https')) return undefined
  try {
    const [terminalNum, terminalKey] = base64decode(text.split('?')[1]!.slice(6)).split(':')
    return terminalNum && terminalKey ? { terminalNum, terminalKey } : undefined
  } catch {
    return undefined
  }
}

/** A code can say anything; an address takes no records, and nothing in place of a value. */
const queryOf = (fields: Code) =>
  Object.fromEntries(
    Object.entries(fields).filter((field): field is [string, string | number | boolean] =>
      ['string', 'number', 'boolean'].includes(typeof field[1]),
    ),
  )

function writeOff(query: { order_id: unknown; user_id?: unknown; type?: 2; [field: string]: unknown }): Wish {
  const { order_id, user_id, type } = query
  if (!order_id || !(user_id || type)) return undefined
  const route = 'assetPackage/pages/appointDetail/appointDetail'
  return { do: 'open', route, query: queryOf({ isSult: 'true', ...query }) }
}

const act = (type: Deed, id: unknown): Wish => (id ? { do: type, id: String(id) } : undefined)

function readCode(code: Code): Wish {
  const { orderId, isReserve, afhalenId, userPackageDetailId, spuId } = code
  // Some codes give their kind as a number, others as a text.
  switch (String(code.type)) {
    case '2':
      return writeOff({ order_id: orderId, type: 2, isReserve })
    case '1':
      return writeOff({ order_id: orderId, type: 2, afhalenId })
    case '99':
      return act('stock in', code.id)
    case 'card_service': {
      const route = 'assetPackage/pages/appointDetail/cardService'
      return { do: 'open', route, query: queryOf({ userPackageDetailId, spuId }) }
    }
    case 'zk_qrcode':
      return act('write off a print', code.zkQrcode)
    case '3':
      return act('hand over a delivery', code.deliveryId)
  }
  return writeOff({ order_id: code.order_id, user_id: code.user_id })
}

function readAway(code: Code, shopId: string | undefined): Wish {
  const type = String(code.type)
  if (type === '2' && String(code.shopId) !== shopId) return { do: 'refuse another shop' }
  if (type === '2' || type === '1') return writeOff({ order_id: code.orderId, type: 2 })
  return type === '99' ? act('stock in', code.id) : undefined
}

/** Links name the order and its customer among their fields. */
function orderInLink(text: string): Wish {
  const pieces = text.split('&')
  if (pieces.length < 2) return undefined
  const valueOf = (piece: string | undefined) => piece?.split('=')[1]
  return writeOff({
    order_id: valueOf(pieces.filter((piece) => piece.includes('order_id')).at(-1)),
    user_id: valueOf(pieces.find((piece) => piece.includes('user_id'))),
  })
}
