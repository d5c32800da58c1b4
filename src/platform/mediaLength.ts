import type { LocalFile } from './http'

/** A phone that saves data may never look into the file. */
const PATIENCE = 10_000

/** The seconds that a video or a sound lasts; nothing when this phone cannot play it. */
export const mediaLength = ({ url }: LocalFile) =>
  new Promise<number | undefined>((done) => {
    const media = document.createElement('video')
    media.preload = 'metadata'
    media.onloadedmetadata = () => done(Number.isFinite(media.duration) ? media.duration : undefined)
    media.onerror = () => done(undefined)
    setTimeout(done, PATIENCE)
    media.src = url
  })
