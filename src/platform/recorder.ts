import { confirm, toast } from './dialogs'
import { Failure } from './failure'
import { localFile } from './http'
import type { LocalFile } from './http'
import { log } from './log'
import { microphoneState, showPermissionSpecification } from './permissions'
import { openAppSettings } from './settings'
import { isNativeApp } from './system'

/** Seconds that a recording lasts at most. */
export const LONGEST = 60

/** What has been said, and for how many seconds. */
export interface Said {
  sound: LocalFile
  seconds: number
}

export interface Recording {
  stop(): void
  /** Comes when the recording has ended: by `stop`, at its limit, or because the phone needs the microphone for a call. */
  said: Promise<Said>
}

async function askForMicrophone(permissionReason = 'App需要使用麦克风，以便录制语音'): Promise<MediaStream> {
  await showPermissionSpecification('获取权限', permissionReason, 'RECORD')
  return navigator.mediaDevices.getUserMedia({ audio: { channelCount: 1 } })
}

const release = (microphone: MediaStream) => microphone.getTracks().forEach((track) => track.stop())

/** Whether the user lets the app record. He is asked only if he has not said so far. */
export async function mayRecord(): Promise<boolean> {
  const state = await microphoneState()
  if (state === 'granted' || state === 'denied') return state === 'granted'
  try {
    release(await askForMicrophone())
    return true
  } catch {
    return false
  }
}

/**
 * Begins to record. The user may read the `permissionReason` before Android asks him. Nothing when the microphone can't be had: he
 * has read why.
 */
export async function record(permissionReason?: string): Promise<Recording | undefined> {
  try {
    return recordingOf(await askForMicrophone(permissionReason))
  } catch (error) {
    if (!(error instanceof Failure)) void tellBarrier(error as Error)
    return undefined
  }
}

async function tellBarrier({ name, message }: Error): Promise<void> {
  log('recorder', name, message)
  if (name !== 'NotAllowedError') return toast('无法使用麦克风，请检查是否被其他应用占用')
  const refused = '用户未授权录音权限'
  if (!isNativeApp) return toast(refused)
  // Phones ask once or twice, and then never again.
  if (await confirm(`${refused}，请在系统设置中允许使用麦克风`, '去设置')) await openAppSettings()
}

function recordingOf(microphone: MediaStream): Recording {
  const recorder = new MediaRecorder(microphone)
  const stop = () => recorder.state === 'recording' && recorder.stop()
  const said = new Promise<Said>((resolve) => {
    const pieces: Blob[] = []
    const start = Date.now()
    const limit = setTimeout(stop, LONGEST * 1000)
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    recorder.onstop = () => {
      clearTimeout(limit)
      release(microphone)
      const content = new File(pieces, 'voice', { type: recorder.mimeType })
      resolve({ sound: localFile(content), seconds: Math.min((Date.now() - start) / 1000, LONGEST) })
    }
  })
  recorder.start()
  return { stop, said }
}
