import type { LocalFile } from './http'

/** Milliseconds after which reading stops. Phones in data-saving mode may never load the file. */
const TIMEOUT = 10_000

/** Reads the metadata of a video or sound. Returns undefined if the phone can't play the file. */
const readMetadata = <Fact>({ url }: LocalFile, read: (media: HTMLVideoElement) => Fact) =>
  new Promise<Fact | undefined>((done) => {
    const media = document.createElement('video')
    media.preload = 'metadata'
    media.onloadedmetadata = () => done(read(media))
    media.onerror = () => done(undefined)
    setTimeout(done, TIMEOUT)
    media.src = url
  })

/** Returns the duration of a video or sound in seconds. */
export const readDuration = (file: LocalFile): Promise<number | undefined> =>
  readMetadata(file, ({ duration }) => (Number.isFinite(duration) ? duration : undefined))

/** Whether the height of a video is greater than its width. Undefined if the phone can't play the video. */
export const isPortraitVideo = (file: LocalFile): Promise<boolean | undefined> =>
  readMetadata(file, ({ videoWidth, videoHeight }) => videoHeight > videoWidth)
