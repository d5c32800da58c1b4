import { readonly, shallowRef } from 'vue'
import { toast } from './dialogs'
import { log } from './log'

/** The app's one player: a note that begins ends the one before it, wherever that is shown. */
const audio = new Audio()

const address = shallowRef('')
const second = shallowRef(0)
/** What the player holds, also while it is silent. */
let held = ''

/** What sounds now, by its address on this phone; empty while nothing does. */
export const playing = readonly(address)
/** How many of its seconds are over, with parts of them; 0 once it has ended. */
export const played = readonly(second)

audio.ontimeupdate = () => (second.value = audio.currentTime)
audio.onended = () => {
  second.value = 0
  stopSound()
}

/** Ends what sounds, or only this when it is named. */
export function stopSound(which = address.value): void {
  if (!which || which !== address.value) return
  audio.pause()
  address.value = ''
}

/** Plays it from its beginning, or from where it was stopped. */
export async function play(which: string, from = 0): Promise<void> {
  if (which !== held || audio.error) audio.src = held = which
  audio.currentTime = from
  address.value = which
  second.value = from
  try {
    await audio.play()
  } catch (error) {
    // Whoever was stopped before the first sound is no failure.
    if ((error as Error).name === 'AbortError') return
    log('player', (error as Error).message)
    stopSound(which)
    toast('语音无法播放')
  }
}
