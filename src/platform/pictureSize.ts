/** Nobody waits longer for what is to be laid out, or sent. */
const PATIENCE = 1000

/** How large a picture is. Its first bytes tell, long before it can be shown; nothing when they don't come soon, or never. */
export const pictureSize = (address: string) =>
  new Promise<{ width: number; height: number } | undefined>((done) => {
    const picture = new Image()
    const end = Date.now() + PATIENCE
    function look() {
      const { naturalWidth: width, naturalHeight: height, complete } = picture
      if (width) done({ width, height })
      else if (complete || Date.now() > end) done(undefined)
      else setTimeout(look, 30)
    }
    picture.src = address
    look()
  })
