import { toVCard } from '@/common/vCard'
import type { Contact } from '@/common/vCard'
import { showLoading, toast } from './dialogs'
import { openDocument } from './documents'
import { toBase64 } from './files'
import { downloadFile } from './http'
import { log } from './log'
import { isNativeApp } from './system'

/** Milliseconds. A contact without his picture is better than a longer wait. */
const TIMEOUT = 5000

async function loadPhoto(url: string): Promise<Contact['photo']> {
  const { statusCode, content } = await downloadFile({ url, timeout: TIMEOUT })
  const [, kind] = /^image\/(jpeg|png)$/.exec(content.type) ?? []
  return statusCode === 200 && kind ? { kind, data: await toBase64(content) } : undefined
}

/**
 * Hands a contact to the phone's address book, which shows him and asks whether to keep him: so the app needs no way to all
 * the others. A browser knows no address book.
 */
export async function addToAddressBook({
  picture,
  ...contact
}: Omit<Contact, 'photo'> & { picture?: string | null }): Promise<void> {
  if (!isNativeApp) return toast('添加失败')
  const done = showLoading(undefined, { blocksPage: false })
  try {
    const photo = picture ? await loadPhoto(picture).catch(() => undefined) : undefined
    const file = new File([toVCard({ ...contact, photo })], 'contact.vcf', { type: 'text/x-vcard' })
    done()
    await openDocument(file)
  } catch (error) {
    log('contacts', (error as Error).message)
    toast('添加失败')
  } finally {
    done()
  }
}
