import { confirm, toast } from './dialogs'
import { Failure } from './failure'
import { localFile } from './http'
import type { LocalFile } from './http'
import { log } from './log'
import { readMicrophonePermission, showPermissionSpecification } from './permissions'
import { isNativeApp } from './system'
import { openAppSettings } from './systemSettings'

/** Maximum duration of a recording in seconds. */
export const MAX_RECORDING_SECONDS = 60

/** A recording with its duration in seconds. */
export interface RecordedSound {
  sound: LocalFile
  seconds: number
}

export interface OngoingRecording {
  stop(): void
  /** Resolves when the recording has ended: after `stop`, at the maximum duration, or because of a phone call. */
  said: Promise<RecordedSound>
}

async function openMicrophone(permissionReason = 'App需要使用麦克风，以便录制语音'): Promise<MediaStream> {
  await showPermissionSpecification('获取权限', permissionReason, 'RECORD')
  return navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
}

const stopMicrophone = (microphone: MediaStream) => microphone.getTracks().forEach((track) => track.stop())

/** Returns whether the app is allowed to record sound. Asks the user if he hasn't decided yet. */
export async function requestRecordingPermission(): Promise<boolean> {
  const state = await readMicrophonePermission()
  if (state === 'granted' || state === 'denied') return state === 'granted'
  try {
    stopMicrophone(await openMicrophone())
    return true
  } catch {
    return false
  }
}

/**
 * Starts a recording. On Android, the user sees `permissionReason` before the system asks for the permission. If the microphone
 * isn't available, tells the user why and returns undefined.
 */
export async function startRecording(permissionReason?: string): Promise<OngoingRecording | undefined> {
  try {
    return recordFrom(await openMicrophone(permissionReason))
  } catch (error) {
    if (!(error instanceof Failure)) void explainMicrophoneError(error as Error)
    return undefined
  }
}

async function explainMicrophoneError({ name, message }: Error): Promise<void> {
  log('recorder', name, message)
  if (name !== 'NotAllowedError') return toast('无法使用麦克风，请检查是否被其他应用占用')
  const refused = '用户未授权录音权限'
  if (!isNativeApp) return toast(refused)
  // Phones ask for a permission only once or twice. After a refusal, the user can only grant the permission in the phone's
  // settings.
  if (await confirm(`${refused}，请在系统设置中允许使用麦克风`, '去设置')) await openAppSettings()
}

function recordFrom(microphone: MediaStream): OngoingRecording {
  const recorder = new MediaRecorder(microphone)
  const stop = () => recorder.state === 'recording' && recorder.stop()
  const said = new Promise<RecordedSound>((resolve) => {
    const pieces: Blob[] = []
    const start = Date.now()
    const limit = setTimeout(stop, MAX_RECORDING_SECONDS * 1000)
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    recorder.onstop = () => {
      clearTimeout(limit)
      stopMicrophone(microphone)
      const content = new File(pieces, 'voice', { type: recorder.mimeType })
      resolve({
        sound: localFile(content),
        seconds: Math.min((Date.now() - start) / 1000, MAX_RECORDING_SECONDS),
      })
    }
  })
  recorder.start()
  return { stop, said }
}
