import type { Directory } from '@capacitor/filesystem'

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
