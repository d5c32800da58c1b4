const transparentPixel = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

/** Milliseconds before each attempt to load a missing picture again. After the last attempt, the app gives up. */
const RETRY_DELAYS = [2_000, 10_000, 60_000]
const attempts = new WeakMap<HTMLImageElement, { address: string; count: number }>()

/**
 * Hides the browser's icon for a missing picture and tries to load the picture again. Pictures in an editor keep their address,
 * because the address is saved with the text.
 */
export function retryMissingPicture({ target: picture }: Event): void {
  if (!(picture instanceof HTMLImageElement)) return
  const address = picture.getAttribute('src') ?? ''
  // If the Content-Security-Policy blocks the transparent placeholder, setting the placeholder again would cause the same error
  // endlessly.
  if (address === transparentPixel) return
  const before = attempts.get(picture)
  const count = before?.address === address ? before.count + 1 : 0
  attempts.set(picture, { address, count })
  if (!picture.isContentEditable) picture.src = transparentPixel
  const shown = picture.src
  const tryAgain = () => {
    // By now, the element may show another picture, which must not be replaced.
    if (!picture.isConnected || picture.src !== shown) return
    // Safari doesn't request the same address twice in a row, so the transparent placeholder is set in between.
    picture.src = transparentPixel
    picture.src = address
  }
  if (count < RETRY_DELAYS.length) setTimeout(tryAgain, RETRY_DELAYS[count])
}
