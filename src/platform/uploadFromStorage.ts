import type { FileTransferError } from '@capacitor/file-transfer'
import { randomLenNum } from '@/common/texts'
import { Failure } from './failure'
import { saveFile } from './saveFile'

/** Folder in the phone's cache for files that are being uploaded. */
const FOLDER = 'uploads'

/** Milliseconds without any data after which the phone closes the connection. The app itself usually ends the upload earlier. */
const MAX_SILENCE = 600_000

/** Resolves when the files are deleted that are left because the phone has closed the app during an upload. */
let cleanUp: Promise<unknown> | undefined

/** Error code of the plug-in. Until Android 10, it needs the user's permission to read files. */
const NO_PERMISSION = 'OS-PLUG-FLTR-0006'

interface Upload {
  url: string
  headers: Record<string, string>
  content: Blob
  /** File name that is sent to the server. */
  name: string
}

/**
 * Uploads a file of any size from the installed app. Writes the file to the phone's storage first, so that the phone doesn't have
 * to keep the whole file in its memory during the upload.
 */
export async function uploadFromStorage(
  { url, headers, content, name }: Upload,
  stopped: AbortSignal,
  onProgress: (sent: number, total: number) => void,
): Promise<{ statusCode: number; data: string }> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const { FileTransfer } = await import('@capacitor/file-transfer')
  const directory = Directory.Cache
  cleanUp ??= Filesystem.rmdir({ directory, path: FOLDER, recursive: true }).catch(() => undefined)
  await cleanUp

  const id = randomLenNum(20, true)
  const path = `${FOLDER}/${id}`
  // The stored file contains the whole form. If the plug-in had to create the form, iPhones would read the file into their memory.
  const form = new Blob([
    `--${id}\r\nContent-Disposition: form-data; name="file"; filename="${name}"\r\n`,
    `Content-Type: ${content.type || 'application/octet-stream'}\r\n\r\n`,
    content,
    `\r\n--${id}--\r\n`,
  ])
  // The progress events of all uploads arrive here. The size shows which of them belong to this upload.
  const listener = await FileTransfer.addListener('progress', ({ bytes, contentLength }) => {
    if (contentLength === form.size) onProgress(bytes, contentLength)
  })
  async function end() {
    void listener.remove()
    // The plug-in can't cancel an upload, but an upload fails when its file is emptied.
    await Filesystem.writeFile({ directory, path, data: '' }).catch(() => undefined)
    await Filesystem.deleteFile({ directory, path }).catch(() => undefined)
  }
  stopped.addEventListener('abort', end)

  try {
    const address = await saveFile('Cache', path, form, () => {
      if (stopped.aborted) throw new Error('The upload was cancelled')
      onProgress(0, form.size)
    }).catch((cause) => {
      throw new Failure('storage:fail', { cause })
    })
    const { responseCode, response = '' } = await FileTransfer.uploadFile({
      url,
      path: address,
      // If there is a content type, the plug-in sends the file unchanged.
      headers: { ...headers, 'Content-Type': `multipart/form-data; boundary=${id}` },
      progress: true,
      connectTimeout: MAX_SILENCE,
      readTimeout: MAX_SILENCE,
    })
    return { statusCode: Number(responseCode), data: response }
  } catch (error) {
    // The plug-in also fails if the server has responded with an error status.
    const { code, httpStatus, body = '' } = (error as { data?: FileTransferError }).data ?? {}
    if (httpStatus) return { statusCode: httpStatus, data: body }
    throw code === NO_PERMISSION ? new Failure('storage:fail', { cause: error }) : error
  } finally {
    void end()
  }
}
