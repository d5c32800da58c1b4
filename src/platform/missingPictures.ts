const transparentPixel = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

/** Milliseconds before each further try: a connection comes back, a dead address is left alone in the end. */
const RETRY_DELAYS = [2_000, 10_000, 60_000]
const attempts = new WeakMap<HTMLImageElement, { address: string; count: number }>()

/**
 * The place of a missing picture stays as it is, without the browser's sign for it, until the picture comes after all. One in a
 * text that is being edited keeps its address as it is written, for it is stored with the text.
 */
export function retryMissingPicture({ target: picture }: Event): void {
  if (!(picture instanceof HTMLImageElement)) return
  const address = picture.getAttribute('src') ?? ''
  // A Content-Security-Policy can block the placeholder, too. Setting it again would cause the same error endlessly.
  if (address === transparentPixel) return
  const before = attempts.get(picture)
  const count = before?.address === address ? before.count + 1 : 0
  attempts.set(picture, { address, count })
  if (!picture.isContentEditable) picture.src = transparentPixel
  const shown = picture.src
  const tryAgain = () => {
    // Meanwhile it may show another one.
    if (!picture.isConnected || picture.src !== shown) return
    // Safari asks for no address twice in a row.
    picture.src = transparentPixel
    picture.src = address
  }
  if (count < RETRY_DELAYS.length) setTimeout(tryAgain, RETRY_DELAYS[count])
}
