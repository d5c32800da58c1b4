import { readonly, shallowRef } from 'vue'
import { toast } from './dialogs'
import { log } from './log'

/**
 * The only audio player of the app, except for notification sounds. Starting a voice message stops the previous one, also on
 * other pages.
 */
const audio = new Audio()

const currentAddress = shallowRef('')
const currentSecond = shallowRef(0)
const isWaitingForData = shallowRef(false)
/** Address of the loaded sound, whether it is playing or not. */
let loadedAddress = ''

/** Address of the sound that is playing, or an empty text. */
export const playingAddress = readonly(currentAddress)
/** Position in the current sound in seconds, with decimals. 0 after the end. */
export const playedSeconds = readonly(currentSecond)
/** Whether the sound has paused because the next part isn't loaded yet. */
export const isBuffering = readonly(isWaitingForData)

audio.ontimeupdate = () => (currentSecond.value = audio.currentTime)
audio.onwaiting = () => (isWaitingForData.value = true)
audio.onplaying = () => (isWaitingForData.value = false)
// Phone calls and headset buttons can also pause the sound, which then counts as stopped. The end of the sound is handled in
// `onended`.
audio.onpause = () => audio.paused && !audio.ended && stopAudio()
audio.onended = () => {
  currentSecond.value = 0
  stopAudio()
}
// The connection can be lost while a sound is playing.
audio.onerror = () => currentAddress.value && stopWithError(audio.error!)

function stopWithError({ message }: { message: string }) {
  log('player', message)
  stopAudio()
  toast('语音无法播放')
}

/** Stops the current sound. If `url` is given, stops only that sound. */
export function stopAudio(url = currentAddress.value): void {
  if (!url || url !== currentAddress.value) return
  audio.pause()
  currentAddress.value = ''
}

/** Plays a sound from the beginning or from `startSecond`. */
export async function playAudio(url: string, startSecond = 0): Promise<void> {
  if (url !== loadedAddress || audio.error) audio.src = loadedAddress = url
  audio.currentTime = startSecond
  currentAddress.value = url
  currentSecond.value = startSecond
  try {
    await audio.play()
  } catch (error) {
    // Stopping a sound before it starts isn't an error.
    if ((error as Error).name === 'AbortError') return
    if (url === currentAddress.value) stopWithError(error as Error)
  }
}
