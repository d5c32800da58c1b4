import { readonly, shallowRef } from 'vue'
import { toast } from './dialogs'
import { log } from './log'

/** The app's one player: a note that begins ends the one before it, wherever that is shown. */
const audio = new Audio()

const currentAddress = shallowRef('')
const currentSecond = shallowRef(0)
const isWaitingForData = shallowRef(false)
/** What the player holds, also while it is silent. */
let loadedAddress = ''

/** What sounds now, by its address on this phone; empty while nothing does. */
export const playingAddress = readonly(currentAddress)
/** How many of its seconds are over, with parts of them; 0 once it has ended. */
export const playedSeconds = readonly(currentSecond)
/** Whether it is silent until more of it has come. */
export const isBuffering = readonly(isWaitingForData)

audio.ontimeupdate = () => (currentSecond.value = audio.currentTime)
audio.onwaiting = () => (isWaitingForData.value = true)
audio.onplaying = () => (isWaitingForData.value = false)
// A call, or the key of a headset, makes it pause without a word to the app. An end is told below.
audio.onpause = () => audio.paused && !audio.ended && stopAudio()
audio.onended = () => {
  currentSecond.value = 0
  stopAudio()
}
// A connection can break off in the middle.
audio.onerror = () => currentAddress.value && stopWithError(audio.error!)

function stopWithError({ message }: { message: string }) {
  log('player', message)
  stopAudio()
  toast('语音无法播放')
}

/** Ends what sounds, or only this when it is named. */
export function stopAudio(url = currentAddress.value): void {
  if (!url || url !== currentAddress.value) return
  audio.pause()
  currentAddress.value = ''
}

/** Plays it from its beginning, or from where it was stopped. */
export async function playAudio(url: string, startSecond = 0): Promise<void> {
  if (url !== loadedAddress || audio.error) audio.src = loadedAddress = url
  audio.currentTime = startSecond
  currentAddress.value = url
  currentSecond.value = startSecond
  try {
    await audio.play()
  } catch (error) {
    // Whoever was stopped before the first sound is no failure.
    if ((error as Error).name === 'AbortError') return
    if (url === currentAddress.value) stopWithError(error as Error)
  }
}
