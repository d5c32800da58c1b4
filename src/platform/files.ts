import { toast } from './dialogs'
import { awaitSystemScreen } from './foreground'
import { localFile, MAX_SIZE_IN_MEMORY } from './http'
import type { LocalFile } from './http'
import { isNativeApp } from './system'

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
