import { readonly, shallowRef } from 'vue'
import { toast } from './dialogs'
import { log } from './log'

/** The app's one player: a note that begins ends the one before it, wherever that is shown. */
const audio = new Audio()

const address = shallowRef('')
const second = shallowRef(0)

/** What sounds now, by its address on this phone; empty while nothing does. */
export const playing = readonly(address)
/** How many of its seconds are over. */
export const played = readonly(second)

audio.ontimeupdate = () => (second.value = Math.floor(audio.currentTime))
audio.onended = () => stopSound()

/** Ends what sounds, or only this when it is named. */
export function stopSound(which = address.value): void {
  if (!which || which !== address.value) return
  audio.pause()
  address.value = ''
}

/** Plays it from its beginning. */
export async function play(which: string): Promise<void> {
  audio.src = which
  address.value = which
  second.value = 0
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
