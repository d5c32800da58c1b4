import type { LocalFile } from './http'

/** A phone that saves data may never look into the file. */
const PATIENCE = 10_000

/** What a video or a sound says of itself; nothing when this phone cannot play it. */
const factIn = <Fact>({ url }: LocalFile, read: (media: HTMLVideoElement) => Fact) =>
  new Promise<Fact | undefined>((done) => {
    const media = document.createElement('video')
    media.preload = 'metadata'
    media.onloadedmetadata = () => done(read(media))
    media.onerror = () => done(undefined)
    setTimeout(done, PATIENCE)
    media.src = url
  })

/** The seconds that it lasts. */
export const mediaLength = (file: LocalFile) =>
  factIn(file, ({ duration }) => (Number.isFinite(duration) ? duration : undefined))

/** Whether a video is higher than wide. */
export const isUpright = (file: LocalFile) =>
  factIn(file, ({ videoWidth, videoHeight }) => videoHeight > videoWidth)
