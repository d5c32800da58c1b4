import { shallowReactive } from 'vue'
import type { InjectionKey, ShallowRef } from 'vue'

/** Injection key for the element into which the sheets of a page are rendered. */
export const sheetContainerKey: InjectionKey<Readonly<ShallowRef<HTMLElement | null>>> = Symbol('sheets')

/** All open sheets, the topmost last. */
export const openSheets = shallowReactive<symbol[]>([])
