import type { InjectionKey, ShallowRef } from 'vue'

interface SheetHost {
  /** The element into which the sheets of a page are rendered. */
  place: Readonly<ShallowRef<HTMLElement | null>>
  /** The open sheets of the page, the topmost last. */
  openSheets: symbol[]
}

export const sheetHostKey: InjectionKey<SheetHost> = Symbol('sheets')
