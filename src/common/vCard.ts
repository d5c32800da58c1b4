import type { Code } from './codes'

/** A contact for the phone's address book. */
export interface Contact {
  name: string
  phone?: Code | null
  email?: string | null
  company?: string | null
  /** Job title. */
  title?: string | null
  note?: string | null
  /** Photo in Base64. `kind` is the image format, e.g. "jpeg". */
  photo?: { kind: string; data: string }
}

/** Escapes a text for a contact file. An unescaped line break would begin a new field of the contact. */
const escapeText = (text: Code) =>
  String(text)
    .replace(/[\\,;]/g, '\\$&')
    .replace(/\r\n?|\n/g, '\\n')

export function toVCard({ name, phone, email, company, title, note, photo }: Contact): string {
  const fields = {
    FN: name,
    NICKNAME: name,
    'TEL;TYPE=CELL': phone,
    EMAIL: email,
    ORG: company,
    TITLE: title,
    NOTE: note,
  }
  const lines = Object.entries(fields).flatMap(([field, text]) =>
    text ? `${field}:${escapeText(text)}` : [],
  )
  const picture = photo && `PHOTO;ENCODING=b;TYPE=${photo.kind.toUpperCase()}:${photo.data}`
  return ['BEGIN:VCARD', 'VERSION:3.0', `N:;${escapeText(name)};;;`, ...lines, picture, 'END:VCARD', '']
    .filter((line) => line !== undefined)
    .join('\r\n')
}
