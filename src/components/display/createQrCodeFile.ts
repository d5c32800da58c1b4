import { canvasToPngFile } from '@/platform/drawing'

/** Creates a picture file with the text as a QR code, large enough for printing. */
export async function createQrCodeFile(text: string, name: string): Promise<File> {
  const { toCanvas } = await import('qrcode')
  const canvas = document.createElement('canvas')
  await toCanvas(canvas, text, { width: 750 })
  return (await canvasToPngFile(canvas, name))!
}
