import { createMp3Encoder } from 'wasm-media-encoders'

/** The parts of an MP3 file. */
export type Mp3Parts = Uint8Array<ArrayBuffer>[]

interface Recording {
  samples: Float32Array
  sampleRate: number
}

async function encode({ samples, sampleRate }: Recording): Promise<Mp3Parts> {
  const encoder = await createMp3Encoder()
  encoder.configure({ channels: 1, sampleRate, bitrate: 96 })
  // The encoder overwrites its buffer with the next part, so each part is copied.
  return [encoder.encode([samples]).slice(), encoder.finalize().slice()]
}

/** Replies with the parts of the file, or with an error message. */
onmessage = async ({ data }: MessageEvent<Recording>) => postMessage(await encode(data).catch(String))
