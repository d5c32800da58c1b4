import type { GalleryPhoto, Photo } from '@capacitor/camera'
import { confirm, showActionSheet, toast } from './dialogs'
import { chooseFile, openFileInput } from './files'
import { awaitSystemScreen } from './foreground'
import { downloadFile, localFile } from './http'
import type { LocalFile } from './http'
import { takeInterruptedPhoto } from './interruption'
import { keepUsablePictures } from './keepUsablePictures'
import { log } from './log'
import { previewPictures } from './preview'
import { saveFile, toBase64 } from './saveFile'
import { photoSize, scalePhotos } from './scalePhotos'
import { clearStored, storedText, storeValue } from './storage'
import { ignoresDownloads, isNativeApp, platform } from './system'

type Source = 'camera' | 'album'

/** Lets the user choose up to `count` pictures. Returns an empty list if he cancels. */
export async function choosePictures({
  count = 1,
  sources = ['camera', 'album'],
}: { count?: number; sources?: readonly Source[] } = {}): Promise<LocalFile[]> {
  const files = isNativeApp
    ? await choosePicturesOnPhone(count, sources)
    : await openFileInput({ accept: 'image/*', count, isNew: !sources.includes('album') })
  const chosen = await keepUsablePictures(files, count)
  return (isNativeApp ? chosen : await scalePhotos(chosen)).map(localFile)
}

/**
 * This value is stored while the album is open. If it is still there later, Android has ended the app meanwhile. The next call of
 * `pickImages` could then crash the app, also after several restarts. So this phone uses the file dialog from then on, although it
 * can't convert HEIC photos.
 */
const ALBUM_KEY = 'album'

async function choosePicturesOnPhone(count: number, sources: readonly Source[]): Promise<File[]> {
  const names = { camera: '拍照', album: '从相册选择' }
  const at = sources.length > 1 ? await showActionSheet(sources.map((source) => names[source])) : 0
  if (at === undefined) return []
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
  try {
    if (sources[at] === 'album') {
      if (storedText(ALBUM_KEY)) return await scalePhotos(await openFileInput({ accept: 'image/*', count }))
      if (platform === 'android') storeValue(ALBUM_KEY, 'open')
      const album = Camera.pickImages({ ...photoSize, limit: count }).finally(() => clearStored(ALBUM_KEY))
      const { photos } = await awaitSystemScreen(album)
      return await Promise.all(photos.map(toFile))
    }
    const webPath = takeInterruptedPhoto()
    if (webPath && (await confirm('拍照时应用被手机关闭了。要使用刚才拍的照片吗？', '使用')))
      return [await toFile({ webPath })]
    const source = CameraSource.Camera
    const photo = Camera.getPhoto({ ...photoSize, source, resultType: CameraResultType.Uri })
    return [await toFile(await awaitSystemScreen(photo))]
  } catch (error) {
    const { message } = error as Error
    if (!message.includes('cancelled')) {
      log('pictures', message)
      toast('无法取得图片，请检查相机和相册权限')
    }
    return []
  }
}

async function toFile({ webPath = '' }: Pick<Photo | GalleryPhoto, 'webPath'>): Promise<File> {
  const blob = await (await fetch(webPath)).blob()
  return new File([blob], webPath.split('/').pop() ?? '', { type: blob.type })
}

interface VideoOptions {
  /** Allowed file types in the album. */
  accept?: string
  /** Without a source, the user first chooses between camera and album. */
  source?: Source
  isForCloudChat?: boolean
}

/** Lets the user record a video or choose one from the album. Returns undefined if he cancels. */
export async function chooseVideo({ accept = 'video/*', source, isForCloudChat }: VideoOptions = {}): Promise<
  LocalFile | undefined
> {
  const from = source ?? (await chooseSource())
  if (!from) return undefined
  const kind = from === 'album' ? { accept } : { accept: 'video/*', isNew: true }
  return chooseFile({ fileKind: '视频', isForCloudChat, ...kind })
}

/**
 * Asks the user whether to open the camera or the album. Only needed on Android, because other systems offer both in one dialog.
 */
async function chooseSource(): Promise<Source | undefined> {
  if (platform !== 'android') return 'album'
  const at = await showActionSheet(['拍摄', '从相册选择'])
  return at === undefined ? undefined : at ? 'album' : 'camera'
}

/**
 * Downloads a picture that will be saved to the album. The file extension comes from the picture's type, because some addresses
 * have no extension. Returns undefined if the server doesn't have the picture.
 */
export async function fetchPicture(address: string, nameWithoutExtension: string): Promise<File | undefined> {
  const { statusCode, content } = await downloadFile({ url: address })
  if (statusCode !== 200) return undefined
  const [, kind = 'png'] = /image\/(\w+)/.exec(content.type) ?? []
  return new File([content], `${nameWithoutExtension}.${kind}`, { type: content.type })
}

interface AlbumPlugin {
  /** Adds a picture to the album. Fails if the user doesn't allow the app to use the album. */
  add(options: { uri: string; type: string }): Promise<void>
}
let album: AlbumPlugin | undefined

/**
 * The next download waits for this promise, which resolves 300 ms after the last download has started. Safari would cancel a
 * download if the next one started immediately.
 */
let lastDownload: Promise<unknown> | undefined

/**
 * Saves pictures to the phone's album. In a browser, starts downloads instead. If the browser ignores downloads, shows the pictures
 * and tells the user how to save them. Returns false in this case.
 */
export async function savePictures(pictures: readonly File[]): Promise<boolean> {
  if (ignoresDownloads && pictures.length) {
    // These browsers can't save object URLs.
    const toDataUrl = async (picture: File) => `data:${picture.type};base64,${await toBase64(picture)}`
    await previewPictures(await Promise.all(pictures.map(toDataUrl)))
    toast('长按图片保存', { place: 'bottom', time: 5000 })
    return false
  }
  for (const picture of pictures) await savePicture(picture)
  return true
}

async function savePicture(picture: File): Promise<void> {
  if (isNativeApp) {
    const { registerPlugin } = await import('@capacitor/core')
    album ??= registerPlugin<AlbumPlugin>('PictureAlbum')
    return album.add({ uri: await saveFile('Cache', picture.name, picture), type: picture.type })
  }
  await lastDownload
  const link = document.createElement('a')
  const href = URL.createObjectURL(picture)
  Object.assign(link, { href, download: picture.name }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
  lastDownload = new Promise((resolve) => setTimeout(resolve, 300))
}

/** Saves a picture to the album. A toast shows whether saving has succeeded. */
export const savePictureWithToast = (picture: File) =>
  savePictures([picture]).then(
    (isSaved) => isSaved && toast('保存成功'),
    () => toast('保存失败，请检查相册权限'),
  )
