import type { Directory } from '@capacitor/filesystem'
import { toast } from './dialogs'
import { outside } from './foreground'
import { localFile } from './http'
import { isNativeApp } from './system'

/** The bridge takes texts, and one of a whole installer would need more memory than some phones have. */
const PIECE = 3_000_000

/** Writes a file into one of the phone's folders, over an older one, and tells where it lies. */
export async function saveFile(folder: keyof typeof Directory, path: string, content: Blob): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory[folder]
  const data = await base64(content.slice(0, PIECE))
  const { uri } = await Filesystem.writeFile({ directory, path, data, recursive: true })
  for (let at = PIECE; at < content.size; at += PIECE)
    await Filesystem.appendFile({ directory, path, data: await base64(content.slice(at, at + PIECE)) })
  return uri
}

export const base64 = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(blob)
  })

interface Wish {
  /** Without it files of any kind: phones don't know that of many which came in a chat, and would hide them. */
  accept?: string
  count?: number
  /** The camera is to make it. */
  isNew?: boolean
}

/** The choice that browsers and the phones' web views have by themselves; on a phone it offers camera and album, too. */
export function filesFromInput({ accept = '', count = 1, isNew = false }: Wish): Promise<File[]> {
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
  return outside(chosen)
}

/** On its way to a back end the phone holds a file in memory, several times over: a larger one would end the app. */
const MOST_MEGABYTES = 30

/**
 * Lets the user choose a file. Older web views never say that he has left the choice, so no button should be busy until this
 * resolves.
 */
export async function chooseFile({ what = '文件', ...wish }: Omit<Wish, 'count'> & { what?: string } = {}) {
  const [file] = await filesFromInput(wish)
  if (!file || !isNativeApp || file.size <= MOST_MEGABYTES * 1e6) return file && localFile(file)
  toast(`${what}太大，请选择 ${MOST_MEGABYTES} MB 以内的${what}`)
  return undefined
}
