import type { Code } from './codes'

/** Somebody as a phone's address book takes him from a file. */
export interface Contact {
  name: string
  phone?: Code | null
  email?: string | null
  company?: string | null
  /** What he is there. */
  title?: string | null
  note?: string | null
  /** A picture in Base64, with its kind: "jpeg", "png" … */
  photo?: { kind: string; data: string }
}

/** Others write what stands in them: a line break would begin a field of theirs. */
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
