import { canvasToPngFile } from '@/platform/drawing'

/** A text as a QR code, for the album: large enough to be printed. */
export async function createQrCodeFile(text: string, name: string): Promise<File> {
  const { toCanvas } = await import('qrcode')
  const canvas = document.createElement('canvas')
  await toCanvas(canvas, text, { width: 750 })
  return (await canvasToPngFile(canvas, name))!
}
