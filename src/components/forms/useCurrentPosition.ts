import { computed, shallowRef, watch } from 'vue'
import { useAction } from '@/components/requests/useAction'
import { answerQuestion, confirm, showLoading, unblockPage } from '@/platform/dialogs'
import { Cancellation } from '@/platform/failure'
import { onForeground } from '@/platform/foreground'
import { isLocationForbidden } from '@/platform/location'
import { GetWorkLocation, formatAddress } from '@/platform/position'
import type { Address } from '@/platform/position'
import { onShow, useIsPageVisible } from '@/platform/router'

interface FoundPosition {
  latitude: number
  longitude: number
  /** Empty if the map service hasn't found an address at this place yet. */
  address: string
  /** Time when the phone has found the position, in epoch milliseconds. */
  time: number
}

/** Milliseconds to wait for the address. After that, the last address at this place or the coordinates are used until it arrives. */
const ADDRESS_TIMEOUT = 5000
/** Milliseconds that a form waits for the current position before it is submitted. */
const POSITION_TIMEOUT = 8000
const MINUTE = 60_000

/** Whether two positions are less than about 100 metres apart. They then count as the same place. */
const isNear = (one: FoundPosition, other: Pick<FoundPosition, 'latitude' | 'longitude'>) =>
  Math.abs(one.latitude - other.latitude) < 0.001 && Math.abs(one.longitude - other.longitude) < 0.001

/** Returns the name of a place, followed by the `hint` of `useCurrentPosition`, e.g. that the place is an old one. */
export const placeText = (name = '', hint: string): string => (name && hint ? `${name}（${hint}）` : name)

/**
 * Finds the phone's position each time the page is shown or the user returns to the app. `retryText` tells the user what to do if
 * the position can't be found.
 */
export function useCurrentPosition(retryText = '点击重试') {
  const position = shallowRef<FoundPosition>()
  const state = shallowRef<'searching' | 'found' | 'lost'>('searching')
  const isSearching = computed(() => state.value === 'searching')
  /** Number of the latest search. Results of earlier searches are ignored, because the user may have moved on since they started. */
  let lastSearch = 0
  /** Shows the coordinates that the latest search has found, if the map service hasn't sent their address yet. */
  let showCoordinates = () => {}

  async function locate(): Promise<void> {
    showCoordinates()
    const mine = ++lastSearch
    state.value = 'searching'
    try {
      const { latitude, longitude, address } = await GetWorkLocation()
      if (mine !== lastSearch) return
      const time = Date.now()
      const last = position.value
      const lastAddress = last && isNear(last, { latitude, longitude }) ? last.address : ''
      const show = (known?: Address) => {
        if (mine !== lastSearch) return
        position.value = { latitude, longitude, time, address: known ? formatAddress(known) : lastAddress }
        state.value = 'found'
      }
      showCoordinates = () => void (isSearching.value && show())
      setTimeout(showCoordinates, ADDRESS_TIMEOUT)
      void address.then(show)
    } catch (error) {
      if (mine === lastSearch) state.value = 'lost'
      throw error
    }
  }
  const locateQuietly = () => void locate().catch(() => undefined)

  const isVisible = useIsPageVisible()
  onShow(locateQuietly)
  onForeground(async () => {
    // If the user returns from the phone's settings without having allowed access, he isn't sent there again.
    const isStillForbidden = state.value === 'lost' && (await isLocationForbidden())
    if (isVisible.value && !isStillForbidden) locateQuietly()
  })

  const { act: find, busy } = useAction(() => {
    // Lets the user fill in the rest of the form meanwhile.
    unblockPage()
    return locate()
  })

  const age = () => (position.value ? Date.now() - position.value.time : 0)

  /**
   * Call this before the position is submitted. Waits a few seconds for the current position and its address. If only an old
   * position is known, which was found more than a minute ago, asks the user whether to use it. Throws an error if he cancels or
   * leaves the page.
   */
  async function waitForPosition(): Promise<void> {
    if (!isSearching.value) {
      if (age() < MINUTE) return
      locateQuietly()
    }
    const done = showLoading('获取位置中')
    await new Promise<void>((end) => {
      watch([isSearching, isVisible], () => end(), { once: true })
      setTimeout(end, POSITION_TIMEOUT)
    })
    done()
    showCoordinates()
    if (!isVisible.value) throw new Cancellation()
    if (age() < MINUTE) return

    const question = `没有获取到当前位置，要使用${Math.round(age() / MINUTE)}分钟前的位置吗？`
    // The question isn't needed any more if the phone finds its position after all, or if the user leaves the page.
    const stop = watch([position, isVisible], () => answerQuestion(question))
    const isSure = await confirm(question, '使用')
    stop()
    if (!isSure || !isVisible.value) throw new Cancellation()
  }

  return {
    position,
    isSearching,
    /** Finds the position again after a tap of the user. */
    find,
    /** Tells the user that the phone is looking for its position, or hasn't found it. */
    hint: computed(() => {
      if (state.value === 'lost') return `${position.value ? '之前的位置' : '未获取到定位'}，${retryText}`
      return isSearching.value && (busy.value || !position.value) ? '获取位置中' : ''
    }),
    waitForPosition,
  }
}
