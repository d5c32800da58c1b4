import { readFileSync } from 'node:fs'
import type { EndpointGroup } from '../../app.ts'

/** Returns the URL of a QR code image. */
export const qrCodeUrl = (text: string): string => `/sandbox/codes?${new URLSearchParams({ text })}`

export const qrCodeEndpoints: EndpointGroup = (api) => {
  api.public.get('/sandbox/codes', async ({ query }) => {
    const { BarcodeFormat, QRCodeWriter } = await import('@zxing/library')
    const code = new QRCodeWriter().encode(query.text ?? '', BarcodeFormat.QR_CODE, 0, 0, new Map())
    const size = code.getWidth()
    const dots = Array.from({ length: size * size }, (_, place) => [place % size, Math.floor(place / size)])
      .filter(([x, y]) => code.get(x!, y!))
      .map(([x, y]) => `M${x} ${y}h1v1h-1z`)
    const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${size} ${size}" shape-rendering="crispEdges"><path fill="#fff" d="M0 0h${size}v${size}H0z"/><path d="${dots.join('')}"/></svg>`
    return new Response(drawing, { headers: { 'content-type': 'image/svg+xml' } })
  })

  const miniProgramCode = new URL('../../pictures/suncode.jpg', import.meta.url)
  api.post('/weixin/wxqrcode/unlimited', () => readFileSync(miniProgramCode, 'base64'))
}
