/*
 * Checks `parseScannedCode` with a table of scanned texts and the action expected under the rules
 * of each workbench. The same text often leads to different actions, so a row names the
 * workbenches it covers. A single test body goes through the table, and the helpers above it build
 * the actions that occur repeatedly.
 */
import { expect, test } from 'vitest'
import { parseScannedCode, scanRules } from './parseScannedCode'

/**
 * The id is a text because it exceeds 2^53 - 1, the largest integer that a JavaScript number holds
 * safely.
 */
const SHOP = '1854808000000000001'

/**
 * Builds the expected action for opening the order page. `isSult` is part of the query in each
 * such case, and fields of `query` are added to it.
 */
const writeOff = (query: object) => ({
  do: 'open',
  route: 'assetPackage/pages/appointDetail/appointDetail',
  query: { isSult: 'true', ...query },
})
const refused = { do: 'refuse another shop' }
/**
 * The parser drops the six characters "n=abcd" after the question mark and decodes the rest to
 * "4004726315:k7m2x9", which it splits at the colon.
 */
const printer = `https://print.example.com/c?n=abcd${btoa('4004726315:k7m2x9')}`
/**
 * `order_id` occurs twice, and the last one counts, so the expected order is 5 and not 4. The
 * user's id comes first here to show that the order of the parameters doesn't matter.
 */
const link = 'https://shop.example.com/o?from=card&user_id=9&order_id=4&order_id=5'

type Place = keyof typeof scanRules
/**
 * A workbench that is missing from a row isn't checked. One with the value `undefined` is checked,
 * and the parser must then return no action.
 */
const rows: [text: string | object, wishes: Partial<Record<Place, object | undefined>>][] = [
  [
    { type: 2, shopId: SHOP, orderId: '7', isReserve: 1 },
    {
      shop: writeOff({ order_id: '7', type: 2, isReserve: 1 }),
      teacher: writeOff({ order_id: '7', type: 2, isReserve: 1 }),
      tenant: writeOff({ order_id: '7', type: 2 }),
      worker: writeOff({ order_id: '7', type: 2 }),
    },
  ],
  // A null value isn't passed on to the opened page.
  [{ type: 2, shopId: SHOP, orderId: '7', isReserve: null }, { shop: writeOff({ order_id: '7', type: 2 }) }],
  [
    { type: '2', shopId: '8', orderId: '7' },
    { shop: refused, teacher: refused, tenant: refused, worker: refused },
  ],
  [
    { type: '1', afhalenId: `8,${SHOP}`, orderId: '7' },
    {
      shop: writeOff({ order_id: '7', type: 2, afhalenId: `8,${SHOP}` }),
      tenant: writeOff({ order_id: '7', type: 2 }),
    },
  ],
  [
    { type: '1', orderId: '7' },
    { shop: refused, teacher: refused, worker: writeOff({ order_id: '7', type: 2 }) },
  ],
  [
    { type: '99', id: '6', shop_id: SHOP },
    {
      shop: { do: 'stock in', id: '6' },
      teacher: { do: 'stock in', id: '6' },
      tenant: { do: 'stock in', id: '6' },
    },
  ],
  [
    { type: 'card_service', shopIds: `8,${SHOP}`, userPackageDetailId: '3', spuId: '4' },
    {
      shop: {
        do: 'open',
        route: 'assetPackage/pages/appointDetail/cardService',
        query: { userPackageDetailId: '3', spuId: '4' },
      },
      tenant: undefined,
      worker: undefined,
    },
  ],
  [{ type: 'zk_qrcode', zkQrcode: 'zk1', shopId: SHOP }, { shop: { do: 'write off a print', id: 'zk1' } }],
  [
    { type: 3, deliveryId: '5', shopId: SHOP },
    { shop: { do: 'hand over a delivery', id: '5' }, worker: undefined },
  ],
  [
    { order_id: '5', user_id: '9', shopId: SHOP },
    { shop: writeOff({ order_id: '5', user_id: '9' }), tenant: undefined },
  ],
  [
    { orderId: '5', userId: '9', shopId: SHOP },
    { shop: writeOff({ order_id: '5', user_id: '9' }), teacher: undefined },
  ],
  // Long ids exceed the precision of JavaScript numbers and must not be rounded.
  [
    `{"type":1,"orderId":1854808000000000123,"shopId":${SHOP}}`,
    { shop: writeOff({ order_id: '1854808000000000123', type: 2 }) },
  ],
  ['6901234567892', { shop: refused, teacher: refused, tenant: undefined }],
  [
    printer,
    {
      shop: { do: 'bind a printer', terminalNum: '4004726315', terminalKey: 'k7m2x9' },
      teacher: undefined,
      tenant: undefined,
    },
  ],
  // The number of the printer appears in a question, so it must not be a text that a customer has invented.
  [`https://print.example.com/c?n=abcd${btoa('Paid 1999.00:k7m2x9')}`, { shop: undefined }],
  [
    link,
    Object.fromEntries(
      Object.keys(scanRules).map((place) => [place, writeOff({ order_id: '5', user_id: '9' })]),
    ),
  ],
  ['https://shop.example.com/o?order_id=5&a=1', { shop: undefined, teacher: undefined, tenant: undefined }],
  ['HELLO', { shop: undefined, teacher: undefined, tenant: undefined }],
  // The QR code of a delivery is invalid without the id of the delivery.
  [
    { type: 3, shopId: SHOP },
    { shop: undefined, teacher: undefined },
  ],
]

// Texts are passed on unchanged, since the row with the long order id needs its digits unquoted in
// the JSON. Writing that row as an object would round the id before the parser sees it.
test.each(rows)('handles the scanned QR code %j on each workbench', (content, wishes) => {
  const text = typeof content === 'string' ? content : JSON.stringify(content)
  for (const [place, wish] of Object.entries(wishes))
    expect(parseScannedCode(text, SHOP, scanRules[place as Place]), place).toEqual(wish)
})
