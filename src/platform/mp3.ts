import { localFile } from './http'
import type { RecordedSound } from './recorder'

const SAMPLE_RATE = 16_000
/**
 * Number of samples that are encoded at once. Encoding takes long on slow phones, so the page must be able to react to taps
 * between the parts.
 */
const CHUNK_SIZE = 5 * SAMPLE_RATE

/** Converts a recording to MP3. Each phone records in its own format, but all phones can play MP3. */
export async function encodeMp3(recording: Blob): Promise<RecordedSound> {
  const [samples, encoder] = await Promise.all([
    decodeSamples(recording),
    import('wasm-media-encoders').then(({ createMp3Encoder }) => createMp3Encoder()),
  ])
  encoder.configure({ channels: 1, sampleRate: SAMPLE_RATE, bitrate: 96 })
  // The encoder overwrites its buffer with the next piece, so each piece is copied.
  const pieces: Uint8Array<ArrayBuffer>[] = []
  for (let at = 0; at < samples.length; at += CHUNK_SIZE) {
    pieces.push(encoder.encode([samples.subarray(at, at + CHUNK_SIZE)]).slice())
    await new Promise((done) => setTimeout(done))
  }
  pieces.push(encoder.finalize().slice())
  const sound = localFile(new File(pieces, 'voice.mp3', { type: 'audio/mpeg' }))
  return { sound, seconds: samples.length / SAMPLE_RATE }
}

async function decodeSamples(recording: Blob): Promise<Float32Array> {
  const context = new OfflineAudioContext(1, 1, SAMPLE_RATE)
  return (await context.decodeAudioData(await recording.arrayBuffer())).getChannelData(0)
}
