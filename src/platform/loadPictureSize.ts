/** Nobody waits longer for what is to be laid out, or sent. */
const TIMEOUT = 1000

/** How large a picture is. Its first bytes tell, long before it can be shown; nothing when they don't come soon, or never. */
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
