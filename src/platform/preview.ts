import { registerOverlay } from './dialogs'

let unregisterOverlay = () => {}

/** Shows pictures on the whole screen, beginning with the one at `start`. A tap and the back button close them. */
export async function previewPictures(pictures: readonly string[], start = 0): Promise<void> {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style/index'),
  ])
  // There is one preview for all: after a second tap the first is never said to be closed.
  unregisterOverlay()
  const preview = showImagePreview({
    images: [...pictures],
    startPosition: start,
    // A mouse does not tap.
    closeable: true,
    onClose: () => unregisterOverlay(),
  })
  unregisterOverlay = registerOverlay(() => preview?.close())
}
