import type { Directory } from '@capacitor/filesystem'
import { toast } from './dialogs'
import { awaitSystemScreen } from './foreground'
import { localFile, MAX_SIZE_IN_MEMORY } from './http'
import type { LocalFile } from './http'
import { isNativeApp } from './system'

/**
 * Number of bytes that are written to a file at once. The phone only accepts file content as text, and the text of a large file
 * would need too much memory.
 */
const CHUNK_SIZE = 3_000_000

/**
 * Writes a file to a folder of the phone and returns its address. An existing file is overwritten. Large files are written in
 * parts. Calls `onPart` after each of them, except the first one. To stop writing, throw an error there.
 */
export async function saveFile(
  folder: keyof typeof Directory,
  path: string,
  content: Blob,
  onPart = () => {},
): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory[folder]
  const data = await toBase64(content.slice(0, CHUNK_SIZE))
  const { uri } = await Filesystem.writeFile({ directory, path, data, recursive: true })
  for (let at = CHUNK_SIZE; at < content.size; at += CHUNK_SIZE) {
    await Filesystem.appendFile({ directory, path, data: await toBase64(content.slice(at, at + CHUNK_SIZE)) })
    onPart()
  }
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
  /**
   * Accepted file types. Leave this empty to accept all files. A list of all types wouldn't be enough, because phones hide files
   * of unknown types, e.g. files from chats.
   */
  accept?: string
  count?: number
  /** Whether the user has to take a new picture or video with the camera. */
  isNew?: boolean
}

/** Opens the file dialog of the browser or the web view. On phones, the dialog also offers the camera and the album. */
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

/** Apps that were installed before this plug-in was added, and then updated themselves, don't have it. */
const canUploadFromStorage = async () =>
  (await import('@capacitor/core')).Capacitor.isPluginAvailable('FileTransfer')

interface ChooseOptions extends Omit<FileInputOptions, 'count'> {
  fileKind?: string
  /** Whether the cloud chat service will upload the file. It reads the whole file into the memory, so large files are refused. */
  isForCloudChat?: boolean
}

/**
 * Lets the user choose a file. Older web views don't report that the user has cancelled. The promise then never resolves, so
 * don't disable any button meanwhile.
 */
export async function chooseFile({
  fileKind = '文件',
  isForCloudChat,
  ...options
}: ChooseOptions = {}): Promise<LocalFile | undefined> {
  const [file] = await openFileInput(options)
  if (!file) return undefined
  const fitsInMemory = !isNativeApp || file.size <= MAX_SIZE_IN_MEMORY
  if (fitsInMemory || (!isForCloudChat && (await canUploadFromStorage()))) return localFile(file)
  toast(`${fileKind}太大，请选择 ${MAX_SIZE_IN_MEMORY / 1e6} MB 以内的${fileKind}`)
  return undefined
}
