import { pictureOf } from '@/platform/drawing'

/** A text as a QR code, for the album: large enough to be printed. */
export async function codePicture(text: string, name: string): Promise<File> {
  const { toCanvas } = await import('qrcode')
  const canvas = document.createElement('canvas')
  await toCanvas(canvas, text, { width: 750 })
  return (await pictureOf(canvas, name))!
}
