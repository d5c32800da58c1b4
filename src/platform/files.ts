import type { Directory } from '@capacitor/filesystem'

/** The bridge takes texts, and one of a whole installer would need more memory than some phones have. */
const PIECE = 3_000_000

/** Writes a file into one of the phone's folders, over an older one, and tells where it lies. */
export async function saveFile(place: keyof typeof Directory, path: string, content: Blob): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  const directory = Directory[place]
  const data = await base64(content.slice(0, PIECE))
  const { uri } = await Filesystem.writeFile({ directory, path, data, recursive: true })
  for (let at = PIECE; at < content.size; at += PIECE)
    await Filesystem.appendFile({ directory, path, data: await base64(content.slice(at, at + PIECE)) })
  return uri
}

const base64 = (piece: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(piece)
  })
