import { registerOverlay } from './dialogs'

let unregisterOverlay = () => {}

/** Shows pictures in full screen, beginning at the index `start`. A tap or the back button closes the preview. */
export async function previewPictures(pictures: readonly string[], start = 0): Promise<void> {
  const [{ showImagePreview }] = await Promise.all([
    import('vant/es/image-preview'),
    import('vant/es/image-preview/style/index'),
  ])
  // If a preview is still open, the new one replaces it without calling its `onClose`. So the old preview's function for the back
  // button is removed here.
  unregisterOverlay()
  const preview = showImagePreview({
    images: [...pictures],
    startPosition: start,
    // Shows a close button for users with a mouse.
    closeable: true,
    onClose: () => unregisterOverlay(),
  })
  unregisterOverlay = registerOverlay(() => preview?.close())
}
