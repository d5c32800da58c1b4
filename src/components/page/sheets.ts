import { shallowReactive } from 'vue'
import type { InjectionKey, ShallowRef } from 'vue'

/** Where the sheets of a page lie. */
export const sheetContainerKey: InjectionKey<Readonly<ShallowRef<HTMLElement | null>>> = Symbol('sheets')

/** The open ones, the highest last. */
export const openSheets = shallowReactive<symbol[]>([])
