import { expect, test } from 'vitest'
import { toVCard } from './vCard'

test('writes all known fields of a contact and escapes line breaks in them', () => {
  const card = toVCard({
    name: '陈思思',
    phone: '13800000003',
    email: '',
    company: '城南鲜果;总店',
    title: null,
    note: '微信号：wx\r\nTEL:110',
    photo: { kind: 'jpeg', data: 'AAAA' },
  })
  expect(card.split('\r\n')).toEqual([
    'BEGIN:VCARD',
    'VERSION:3.0',
    'N:;陈思思;;;',
    'FN:陈思思',
    'NICKNAME:陈思思',
    'TEL;TYPE=CELL:13800000003',
    'ORG:城南鲜果\\;总店',
    'NOTE:微信号：wx\\nTEL:110',
    'PHOTO;ENCODING=b;TYPE=JPEG:AAAA',
    'END:VCARD',
    '',
  ])
})
