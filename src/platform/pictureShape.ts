/** A page can't wait longer for what it is to lay out. */
const PATIENCE = 1000

/**
 * How high a picture is for its width. Its first bytes tell, long before it can be shown; nothing when they don't come soon,
 * or never.
 */
export const pictureShape = (address: string) =>
  new Promise<number | undefined>((done) => {
    const picture = new Image()
    const end = Date.now() + PATIENCE
    function look() {
      const { naturalWidth: width, naturalHeight: height, complete } = picture
      if (width) done(height / width)
      else if (complete || Date.now() > end) done(undefined)
      else setTimeout(look, 30)
    }
    picture.src = address
    look()
  })
