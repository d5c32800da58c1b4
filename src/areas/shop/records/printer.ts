import { is } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { MergeRules } from '@/common/merge'
import { t } from '@/locales'

interface Named {
  id: string
  name: string
}

/** A cloud printer of a shop. */
export interface Printer {
  id: string
  shopId?: string
  /** What it prints: 1 receipts, 2 labels. */
  type: Code
  /** Whose cloud it hangs on. */
  machineType: string
  deviceName?: string
  mobile?: string
  account?: string
  terminalNum?: string
  terminalKey?: string
  /** Copies. */
  printNum?: Code
  printSize?: Code
  /** When it prints. */
  printTime?: Code[] | null
  /** 0 prints the orders of some categories alone. */
  printAll?: Code
  /** Some answers bring the categories with their names, others their ids. */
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

/** The name of the first category that a printer is for. */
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

/** How the user's changes go into what a colleague has changed meanwhile. */
export const printerRules: MergeRules = { together: [['printAll', 'categoryIds']] }

export const toPrinterPayload = (draft: PrinterDraft): Partial<Printer> => ({
  ...draft,
  printTime: [1, 2, 3].filter((moment) => draft.printTime?.includes(String(moment))),
})
