import { vCardOf } from '@/common/vCard'
import type { Contact } from '@/common/vCard'
import { loading, toast } from './dialogs'
import { openDocument } from './documents'
import { base64 } from './files'
import { download } from './http'
import { log } from './log'
import { isNativeApp } from './system'

/** Milliseconds. A contact without his picture is better than a longer wait. */
const PATIENCE = 5000

async function photoAt(url: string): Promise<Contact['photo']> {
  const { statusCode, content } = await download({ url, timeout: PATIENCE })
  const [, kind] = /^image\/(jpeg|png)$/.exec(content.type) ?? []
  return statusCode === 200 && kind ? { kind, data: await base64(content) } : undefined
}

/**
 * Hands a contact to the phone's address book, which shows him and asks whether to keep him: so the app needs no way to all
 * the others. A browser knows no address book.
 */
export async function addContact({
  picture,
  ...contact
}: Omit<Contact, 'photo'> & { picture?: string | null }): Promise<void> {
  if (!isNativeApp) return toast('添加失败')
  const done = loading(undefined, { holds: false })
  try {
    const photo = picture ? await photoAt(picture).catch(() => undefined) : undefined
    const file = new File([vCardOf({ ...contact, photo })], 'contact.vcf', { type: 'text/x-vcard' })
    done()
    await openDocument(file)
  } catch (error) {
    log('contacts', (error as Error).message)
    toast('添加失败')
  } finally {
    done()
  }
}
