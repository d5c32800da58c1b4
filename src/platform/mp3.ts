import { localFile } from './http'
import type { Said } from './recorder'

const SAMPLES_A_SECOND = 16_000
/** Between two of them the page answers taps: a minute takes a slow phone a while. */
const PIECE = 5 * SAMPLES_A_SECOND

/** A recording as MP3: each phone records in a format of its own, this one plays everywhere. */
export async function asMp3(recording: Blob): Promise<Said> {
  const [samples, encoder] = await Promise.all([
    samplesOf(recording),
    import('wasm-media-encoders').then(({ createMp3Encoder }) => createMp3Encoder()),
  ])
  encoder.configure({ channels: 1, sampleRate: SAMPLES_A_SECOND, bitrate: 96 })
  // The encoder writes each piece over the last.
  const pieces: Uint8Array<ArrayBuffer>[] = []
  for (let at = 0; at < samples.length; at += PIECE) {
    pieces.push(encoder.encode([samples.subarray(at, at + PIECE)]).slice())
    await new Promise((done) => setTimeout(done))
  }
  pieces.push(encoder.finalize().slice())
  const sound = localFile(new File(pieces, 'voice.mp3', { type: 'audio/mpeg' }))
  return { sound, seconds: samples.length / SAMPLES_A_SECOND }
}

async function samplesOf(recording: Blob): Promise<Float32Array> {
  const context = new OfflineAudioContext(1, 1, SAMPLES_A_SECOND)
  return (await context.decodeAudioData(await recording.arrayBuffer())).getChannelData(0)
}
