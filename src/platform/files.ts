import type { Directory } from '@capacitor/filesystem'
import { toast } from './dialogs'
import { awaitSystemScreen } from './foreground'
import { localFile } from './http'
import type { LocalFile } from './http'
import { isNativeApp } from './system'

/** The bridge takes texts, and one of a whole installer would need more memory than some phones have. */
const CHUNK_SIZE = 3_000_000

/** Writes a file into one of the phone's folders, over an older one, and tells where it lies. */
export async function saveFile(folder: keyof typeof Directory, path: string, content: Blob): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory[folder]
  const data = await toBase64(content.slice(0, CHUNK_SIZE))
  const { uri } = await Filesystem.writeFile({ directory, path, data, recursive: true })
  for (let at = CHUNK_SIZE; at < content.size; at += CHUNK_SIZE)
    await Filesystem.appendFile({ directory, path, data: await toBase64(content.slice(at, at + CHUNK_SIZE)) })
  return uri
}

export const toBase64 = (blob: Blob): Promise<string> =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(blob)
  })

interface FileInputOptions {
  /** Without it files of any kind: phones don't know that of many which came in a chat, and would hide them. */
  accept?: string
  count?: number
  /** The camera is to make it. */
  isNew?: boolean
}

/** The choice that browsers and the phones' web views have by themselves; on a phone it offers camera and album, too. */
export function openFileInput({ accept = '', count = 1, isNew = false }: FileInputOptions): Promise<File[]> {
  const chosen = new Promise<File[]>((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = count > 1
    input.hidden = true
    if (isNew) input.capture = 'environment'
    input.onchange = input.oncancel = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    document.body.append(input)
    input.click()
  })
  return awaitSystemScreen(chosen)
}

/** On its way to a back end the phone holds a file in memory, several times over: a larger one would end the app. */
const MAX_MEGABYTES = 30

/**
 * Lets the user choose a file. Older web views never say that he has left the choice, so no button should be busy until this
 * resolves.
 */
export async function chooseFile({
  fileKind = '文件',
  ...options
}: Omit<FileInputOptions, 'count'> & { fileKind?: string } = {}): Promise<LocalFile | undefined> {
  const [file] = await openFileInput(options)
  if (!file || !isNativeApp || file.size <= MAX_MEGABYTES * 1e6) return file && localFile(file)
  toast(`${fileKind}太大，请选择 ${MAX_MEGABYTES} MB 以内的${fileKind}`)
  return undefined
}
