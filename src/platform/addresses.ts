import { log } from './log'
import { onPhone } from './system'

/** The address when it leads to the web; nothing for scripts, files, other apps and what is no address. */
export function webAddress(text: string): string | undefined {
  try {
    const { protocol, href } = new URL(text)
    return /^https?:$/.test(protocol) ? href : undefined
  } catch {
    return undefined
  }
}

/** Opens a web address over the app. */
export async function openAddress(text: string): Promise<void> {
  const url = webAddress(text)
  if (!url) return log('addresses', 'not a web address, left closed')
  if (!onPhone) return void window.open(url, '_blank', 'noopener')
  const { Browser } = await import('@capacitor/browser')
  await Browser.open({ url })
}
