/** Milliseconds to wait for the size of a picture. */
const TIMEOUT = 1000

/** Returns the size of a picture as soon as its first bytes have loaded. Returns undefined if loading takes too long or fails. */
export const loadPictureSize = (address: string): Promise<{ width: number; height: number } | undefined> =>
  new Promise((done) => {
    const picture = new Image()
    const end = Date.now() + TIMEOUT
    function look() {
      const { naturalWidth: width, naturalHeight: height, complete } = picture
      if (width) done({ width, height })
      else if (complete || Date.now() > end) done(undefined)
      else setTimeout(look, 30)
    }
    picture.src = address
    look()
  })
