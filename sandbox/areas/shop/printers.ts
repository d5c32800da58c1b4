/*
 * Keeps the receipt and label printers of shops and lets users list, bind and change them. The
 * table is created inside `printerEndpoints` from two samples for the first shop, so the endpoints
 * here share it and it isn't part of the store. Both ways of adding a printer, the full form and
 * the app's scan, go through `bindPrinter` for the same checks.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Row, paginate, createTable } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'

interface Printer extends Row {
  shopId: string
  type: number
  machineType: string
  deviceName: string
  terminalNum: string
  terminalKey: string
  printNum: number | string
  printSize: number | string
  printTime: number[]
  printAll: number
  /**
   * Stored as ids. The page endpoint replaces them with objects that hold id and name.
   */
  categoryIds: string[]
  mobile?: string
  account?: string
}

function samplePrinters(shopId: string, categoryIds: string[]): Printer[] {
  const id = sampleIdGenerator('printer')
  const usual = {
    shopId,
    printNum: 1,
    printSize: 1,
    createTime: timeDaysAgo(120, 0.4),
    updateTime: timeDaysAgo(9, 0.6),
  }
  return [
    {
      ...usual,
      id: id(),
      type: 1,
      machineType: 'yly',
      deviceName: '收银台小票机',
      mobile: '13800000002',
      terminalNum: '4004726301',
      terminalKey: 'h5q8t1',
      printTime: [1, 3],
      printAll: 1,
      categoryIds: [],
    },
    {
      ...usual,
      id: id(),
      type: 2,
      machineType: 'feie',
      deviceName: '后仓标签机',
      account: 'chengnan',
      terminalNum: '921600518',
      terminalKey: 'v9c4n7',
      printTime: [2],
      printAll: 0,
      categoryIds,
    },
  ]
}

export const printerEndpoints: EndpointGroup = (api, { shopCategories, shops }) => {
  const [shop] = shops.rows
  // Top-level categories have the `parentId` '0'. The first two are assigned to the sample label
  // printer.
  const shelves = shopCategories.rows.filter((one) => one.shopId === shop!.id && one.parentId === '0')
  const printers = createTable(
    samplePrinters(
      shop!.id,
      shelves.slice(0, 2).map(({ id }) => id),
    ),
  )

  /** Adds a printer to a shop in which the user works. */
  function bindPrinter(printer: Partial<Printer>) {
    const { shopId, terminalNum, terminalKey } = printer
    shops.getIfAllowed(shopId)
    // There is no real printer that could check the key, so any key is accepted if it isn't empty.
    if (!terminalNum || !terminalKey) refuse('打印机终端号或密钥错误')
    // The search covers the printers of all shops, so a terminal number can be bound once, not
    // once per shop.
    if (printers.rows.some((one) => one.terminalNum === terminalNum)) refuse('该打印机已绑定门店')
    printers.add(printer)
  }

  api.get('/mall/printer/page', ({ query }) => {
    // `descs` comes before `...query`, so this order is a default that the request can replace.
    const { records, ...page } = paginate(printers.rows, { descs: 'create_time', ...query })
    // The result follows the order of the category table, not that of `ids`. An id without a
    // category is left out, and a printer without `categoryIds` gets an empty list.
    const namesOf = (ids: string[] = []) =>
      shopCategories.rows.filter(({ id }) => ids.includes(id)).map(({ id, name }) => ({ id, name }))
    return { ...page, records: records.map((one) => ({ ...one, categoryIds: namesOf(one.categoryIds) })) }
  })
  api.post<Partial<Printer>>('/mall/printer', ({ body }) => bindPrinter(body))
  api.put<Printer>('/mall/printer', ({ body }) => void printers.replace(body))

  // The app only scans the printer's number and key, so the printer's settings get default values.
  api.post<Partial<Printer>>('/mall/printer/addPrint', ({ body }) => {
    const usual = { printNum: 1, printSize: 1, printTime: [1], printAll: 1, categoryIds: [] }
    // Values in the body replace the defaults, but `deviceName` comes last and replaces a name
    // that was sent. Number 921600518 gives "云打印机 921600518". A missing number never gets stored
    // in a name, because `bindPrinter` refuses it.
    bindPrinter({ ...usual, ...body, deviceName: `云打印机 ${body.terminalNum}` })
  })
}
