import { readFileSync } from 'node:fs'
import type { EndpointGroup } from '../../api.ts'

/** Returns the URL of a QR code image. */
export const qrCodeUrl = (text: string): string => `/sandbox/codes?${new URLSearchParams({ text })}`

export const qrCodeEndpoints: EndpointGroup = (api) => {
  api.public.get('/sandbox/codes', async ({ query }) => {
    const { toString: drawCode } = await import('qrcode')
    const drawing = await drawCode(query.text ?? '', { type: 'svg' })
    return new Response(drawing, { headers: { 'content-type': 'image/svg+xml' } })
  })

  const miniProgramCode = new URL('../../pictures/suncode.jpg', import.meta.url)
  api.post('/weixin/wxqrcode/unlimited', () => readFileSync(miniProgramCode, 'base64'))
}
