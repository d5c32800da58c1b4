import type { GalleryPhoto, Photo } from '@capacitor/camera'
import { showActionSheet, toast } from './dialogs'
import { chooseFile, openFileInput, saveFile } from './files'
import { awaitSystemScreen } from './foreground'
import { downloadFile, localFile } from './http'
import type { LocalFile } from './http'
import { log } from './log'
import { isNativeApp, platform } from './system'

type Source = 'camera' | 'album'

/** Lets the user choose up to `count` pictures; none when he leaves it. */
export async function choosePictures({
  count = 1,
  sources = ['camera', 'album'],
}: { count?: number; sources?: readonly Source[] } = {}): Promise<LocalFile[]> {
  const files = isNativeApp
    ? await choosePicturesOnPhone(count, sources)
    : await openFileInput({ accept: 'image/*', count, isNew: !sources.includes('album') })
  return files.slice(0, count).map(localFile)
}

async function choosePicturesOnPhone(count: number, sources: readonly Source[]): Promise<File[]> {
  const names = { camera: '拍照', album: '从相册选择' }
  const at = sources.length > 1 ? await showActionSheet(sources.map((source) => names[source])) : 0
  if (at === undefined) return []
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
  // A photo of a phone has ten times the bytes that a screen can show.
  const size = { width: 1920, quality: 80 }
  try {
    if (sources[at] === 'album') {
      const { photos } = await awaitSystemScreen(Camera.pickImages({ ...size, limit: count }))
      return await Promise.all(photos.map(toFile))
    }
    const source = CameraSource.Camera
    const photo = Camera.getPhoto({ ...size, source, resultType: CameraResultType.Uri })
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

async function toFile({ webPath = '' }: Photo | GalleryPhoto): Promise<File> {
  const blob = await (await fetch(webPath)).blob()
  return new File([blob], webPath.split('/').pop() ?? '', { type: blob.type })
}

/**
 * Lets the user record or choose a video, or what else is to `accept`, unless the source is settled; nothing when he
 * leaves it.
 */
export async function chooseVideo(accept = 'video/*', source?: Source): Promise<LocalFile | undefined> {
  const from = source ?? (await chooseSource())
  if (!from) return undefined
  return chooseFile({
    fileKind: '视频',
    ...(from === 'album' ? { accept } : { accept: 'video/*', isNew: true }),
  })
}

/** Only Android has to be told which of the two it is to open. */
async function chooseSource(): Promise<Source | undefined> {
  if (platform !== 'android') return 'album'
  const at = await showActionSheet(['拍摄', '从相册选择'])
  return at === undefined ? undefined : at ? 'album' : 'camera'
}

/** A picture from its address, for the album; nothing when there is none. Its kind gives the ending that addresses may lack. */
export async function fetchPicture(address: string, fileName: string): Promise<File | undefined> {
  const { statusCode, content } = await downloadFile({ url: address })
  if (statusCode !== 200) return undefined
  const [, kind = 'png'] = /image\/(\w+)/.exec(content.type) ?? []
  return new File([content], `${fileName}.${kind}`, { type: content.type })
}

interface AlbumPlugin {
  /** Fails when the user keeps the app out of his album. */
  add(options: { uri: string; type: string }): Promise<void>
}
let album: AlbumPlugin | undefined

/** The last download: Safari drops one when the next begins in the same moment. */
let lastDownload: Promise<unknown> | undefined

/** Puts a picture into the phone's album. A browser downloads it: there it has begun when this resolves. */
export async function savePictureToAlbum(picture: File): Promise<void> {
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

/** The same, and the user reads what became of it. */
export const savePictureWithToast = (picture: File) =>
  savePictureToAlbum(picture).then(
    () => toast('保存成功'),
    () => toast('保存失败，请检查相册权限'),
  )
