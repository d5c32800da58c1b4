import type { LocalFile } from './http'

/** A phone that saves data may never look into the file. */
const TIMEOUT = 10_000

/** What a video or a sound says of itself; nothing when this phone cannot play it. */
const readMetadata = <Fact>({ url }: LocalFile, read: (media: HTMLVideoElement) => Fact) =>
  new Promise<Fact | undefined>((done) => {
    const media = document.createElement('video')
    media.preload = 'metadata'
    media.onloadedmetadata = () => done(read(media))
    media.onerror = () => done(undefined)
    setTimeout(done, TIMEOUT)
    media.src = url
  })

/** The seconds that it lasts. */
export const readDuration = (file: LocalFile): Promise<number | undefined> =>
  readMetadata(file, ({ duration }) => (Number.isFinite(duration) ? duration : undefined))

/** Whether a video is higher than wide. */
export const isPortraitVideo = (file: LocalFile): Promise<boolean | undefined> =>
  readMetadata(file, ({ videoWidth, videoHeight }) => videoHeight > videoWidth)
