import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { MergeRules } from '@/common/merge'
import { t } from '@/locales'

interface Named {
  id: string
  name: string
}

export interface Printer {
  id: string
  shopId?: string
  /** 1: prints receipts, 2: prints labels. */
  type: Code
  /** Code of the vendor whose cloud service controls the printer. */
  machineType: string
  deviceName?: string
  mobile?: string
  account?: string
  terminalNum?: string
  terminalKey?: string
  /** Number of copies. */
  printNum?: Code
  printSize?: Code
  /** Events after which an order is printed. 1: paid, 2: accepted, 3: cancelled. */
  printTime?: Code[] | null
  /** 0: only orders with goods of `categoryIds` are printed. */
  printAll?: Code
  /** Categories with names in some responses, only their ids in others. */
  categoryIds?: (string | Named)[] | null
}

export interface PrinterDraft extends Omit<Printer, 'id'> {
  id?: string
  printTime?: string[] | null
  categoryIds?: string[] | null
}

export const printerTypeOptions = (): { id: number; name: string }[] => [
  { id: 1, name: t('print.receiptPrinter') },
  { id: 2, name: t('print.labelPrinter') },
]
export const printerVendorOptions = (): { id: string; name: string }[] => [
  { id: 'yly', name: t('print.yilianyun') },
  { id: 'feie', name: t('print.feie') },
]
export const fontSizeOptions = (): { id: number; name: string }[] => [
  { id: 1, name: t('print.defaultSize') },
  { id: 2, name: t('print.mediumSize') },
  { id: 3, name: t('print.bigSize') },
]
export const printTimeOptions = (): { id: string; name: string }[] => [
  { id: '1', name: t('print.successfulPayment') },
  { id: '2', name: t('print.OrderAcceptedSuccessfully') },
  { id: '3', name: t('print.cancelOrder') },
]

export const vendorName = ({ machineType }: Pick<Printer, 'machineType'>): string =>
  t(is(machineType, 'yly') ? 'print.yilianyun' : 'print.feie')

export function firstCategoryName({ categoryIds }: Printer): string {
  const [first] = categoryIds ?? []
  return typeof first === 'object' ? first.name : ''
}

const toCategoryId = (category: string | Named) =>
  String(typeof category === 'object' ? category.id : category)

const newPrinter = { type: 1, machineType: 'yly', printNum: 1, printSize: '1' }

export const toPrinterDraft = (printer?: Printer): PrinterDraft => ({
  ...(printer ?? newPrinter),
  printTime: (printer?.printTime ?? []).map(String),
  printAll: is(printer?.printAll, 0) ? 0 : 1,
  categoryIds: (printer?.categoryIds ?? []).map(toCategoryId),
})

/**
 * Rules for merging the user's changes with those of colleagues. `printAll` and `categoryIds` belong together, so both are always
 * taken from the same person.
 */
export const printerRules: MergeRules = { together: [['printAll', 'categoryIds']] }

export const toPrinterPayload = (draft: PrinterDraft): Partial<Printer> => ({
  ...draft,
  printTime: [1, 2, 3].filter((moment) => draft.printTime?.includes(String(moment))),
})
