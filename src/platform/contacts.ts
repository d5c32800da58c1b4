import { toVCard } from '@/common/vCard'
import type { Contact } from '@/common/vCard'
import { showLoading, toast } from './dialogs'
import { openDocument } from './documents'
import { downloadFile } from './http'
import { log } from './log'
import { toBase64 } from './saveFile'
import { isNativeApp } from './system'

/** Milliseconds to wait for the photo. After this time, the contact is added without a photo. */
const TIMEOUT = 5000

async function loadPhoto(url: string): Promise<Contact['photo']> {
  const { statusCode, content } = await downloadFile({ url, timeout: TIMEOUT })
  const [, kind] = /^image\/(jpeg|png)$/.exec(content.type) ?? []
  return statusCode === 200 && kind ? { kind, data: await toBase64(content) } : undefined
}

/**
 * Opens a contact in the phone's address book, which asks the user whether to save the contact. The app itself needs no
 * permission to read the address book. Doesn't work in a browser.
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
