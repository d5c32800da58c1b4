import { readonly, shallowRef } from 'vue'
import { toast } from './dialogs'
import { log } from './log'

/** The app's one player: a note that begins ends the one before it, wherever that is shown. */
const audio = new Audio()

const address = shallowRef('')
const second = shallowRef(0)
const isShort = shallowRef(false)
/** What the player holds, also while it is silent. */
let held = ''

/** What sounds now, by its address on this phone; empty while nothing does. */
export const playing = readonly(address)
/** How many of its seconds are over, with parts of them; 0 once it has ended. */
export const played = readonly(second)
/** Whether it is silent until more of it has come. */
export const isLoading = readonly(isShort)

audio.ontimeupdate = () => (second.value = audio.currentTime)
audio.onwaiting = () => (isShort.value = true)
audio.onplaying = () => (isShort.value = false)
// A call, or the key of a headset, makes it pause without a word to the app. An end is told below.
audio.onpause = () => audio.paused && !audio.ended && stopSound()
audio.onended = () => {
  second.value = 0
  stopSound()
}
// A connection can break off in the middle.
audio.onerror = () => address.value && fail(audio.error!)

function fail({ message }: { message: string }) {
  log('player', message)
  stopSound()
  toast('语音无法播放')
}

/** Ends what sounds, or only this when it is named. */
export function stopSound(url = address.value): void {
  if (!url || url !== address.value) return
  audio.pause()
  address.value = ''
}

/** Plays it from its beginning, or from where it was stopped. */
export async function play(url: string, startSecond = 0): Promise<void> {
  if (url !== held || audio.error) audio.src = held = url
  audio.currentTime = startSecond
  address.value = url
  second.value = startSecond
  try {
    await audio.play()
  } catch (error) {
    // Whoever was stopped before the first sound is no failure.
    if ((error as Error).name === 'AbortError') return
    if (url === address.value) fail(error as Error)
  }
}
