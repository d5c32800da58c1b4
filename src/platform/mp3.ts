import { localFile } from './http'
import { isWasmAllowed } from './isWasmAllowed'
import type { Mp3Parts } from './mp3.worker'
import Mp3EncoderWithFile from './mp3.worker?worker'
import type { RecordedSound } from './recorder'

const SAMPLE_RATE = 16_000

/** Converts a recording to MP3. Each phone records in its own format, but all phones can play MP3. */
export async function encodeMp3(recording: Blob): Promise<RecordedSound> {
  const [samples, Mp3Encoder] = await Promise.all([decodeSamples(recording), loadEncoder()])
  const parts = await encodeSamples(samples, new Mp3Encoder())
  const sound = localFile(new File(parts, 'voice.mp3', { type: 'audio/mpeg' }))
  return { sound, seconds: samples.length / SAMPLE_RATE }
}

async function decodeSamples(recording: Blob): Promise<Float32Array> {
  const context = new OfflineAudioContext(1, 1, SAMPLE_RATE)
  return (await context.decodeAudioData(await recording.arrayBuffer())).getChannelData(0)
}

const loadEncoder = async () =>
  isWasmAllowed() ? (await import('./mp3.worker?worker&inline')).default : Mp3EncoderWithFile

/** Encodes the samples in a worker, so that the page can react to taps meanwhile. */
function encodeSamples(samples: Float32Array, worker: Worker): Promise<Mp3Parts> {
  return new Promise<Mp3Parts>((resolve, reject) => {
    worker.onmessage = ({ data }: MessageEvent<Mp3Parts | string>) =>
      typeof data === 'string' ? reject(new Error(data)) : resolve(data)
    worker.onerror = ({ message }) => reject(new Error(message))
    worker.postMessage({ samples, sampleRate: SAMPLE_RATE })
  }).finally(() => worker.terminate())
}
