import type { GalleryPhoto, Photo } from '@capacitor/camera'
import { choose, toast } from './dialogs'
import { chooseFile, filesFromInput, saveFile } from './files'
import { outside } from './foreground'
import { download, localFile } from './http'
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
    ? await fromPhone(count, sources)
    : await filesFromInput({ accept: 'image/*', count, isNew: !sources.includes('album') })
  return files.slice(0, count).map(localFile)
}

async function fromPhone(count: number, sources: readonly Source[]): Promise<File[]> {
  const names = { camera: '拍照', album: '从相册选择' }
  const at = sources.length > 1 ? await choose(sources.map((source) => names[source])) : 0
  if (at === undefined) return []
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera')
  // A photo of a phone has ten times the bytes that a screen can show.
  const size = { width: 1920, quality: 80 }
  try {
    if (sources[at] === 'album') {
      const { photos } = await outside(Camera.pickImages({ ...size, limit: count }))
      return await Promise.all(photos.map(read))
    }
    const source = CameraSource.Camera
    const photo = Camera.getPhoto({ ...size, source, resultType: CameraResultType.Uri })
    return [await read(await outside(photo))]
  } catch (error) {
    const { message } = error as Error
    if (!message.includes('cancelled')) {
      log('pictures', message)
      toast('无法取得图片，请检查相机和相册权限')
    }
    return []
  }
}

async function read({ webPath = '' }: Photo | GalleryPhoto): Promise<File> {
  const blob = await (await fetch(webPath)).blob()
  return new File([blob], webPath.split('/').pop() ?? '', { type: blob.type })
}

/**
 * Lets the user record or choose a video, or what else is to `accept`, unless the source is settled; nothing when he
 * leaves it.
 */
export async function chooseVideo(accept = 'video/*', source?: Source): Promise<LocalFile | undefined> {
  const from = source ?? (await askForSource())
  if (!from) return undefined
  return chooseFile({ what: '视频', ...(from === 'album' ? { accept } : { accept: 'video/*', isNew: true }) })
}

/** Only Android has to be told which of the two it is to open. */
async function askForSource(): Promise<Source | undefined> {
  if (platform !== 'android') return 'album'
  const at = await choose(['拍摄', '从相册选择'])
  return at === undefined ? undefined : at ? 'album' : 'camera'
}

/** A picture from its address, for the album; nothing when there is none. Its kind gives the ending that addresses may lack. */
export async function fetchPicture(address: string, fileName: string): Promise<File | undefined> {
  const { statusCode, content } = await download({ url: address })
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
let hasBegun: Promise<unknown> | undefined

/** Puts a picture into the phone's album. A browser downloads it: there it has begun when this resolves. */
export async function savePicture(picture: File): Promise<void> {
  if (isNativeApp) {
    const { registerPlugin } = await import('@capacitor/core')
    album ??= registerPlugin<AlbumPlugin>('PictureAlbum')
    return album.add({ uri: await saveFile('Cache', picture.name, picture), type: picture.type })
  }
  await hasBegun
  const link = document.createElement('a')
  const href = URL.createObjectURL(picture)
  Object.assign(link, { href, download: picture.name }).click()
  setTimeout(() => URL.revokeObjectURL(href), 60_000)
  hasBegun = new Promise((resolve) => setTimeout(resolve, 300))
}

/** The same, and the user reads what became of it. */
export const savePictureAloud = (picture: File) =>
  savePicture(picture).then(
    () => toast('保存成功'),
    () => toast('保存失败，请检查相册权限'),
  )
