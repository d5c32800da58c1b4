import { expect, test } from 'vitest'
import { lastStateKnownToUser, mergeChanges } from './merge'
import type { EditConflict } from './merge'

const sku = (id: string, stock: unknown, salesPrice: unknown = 10) => ({ id, stock, salesPrice })

test.each<[string, before: object, edited: object, latest: object, merged: object]>([
  [
    'keeps the latest value of a field that the user has not changed',
    { shelf: 1, name: '苹果', saleNum: 3 },
    { shelf: 1, name: '红苹果', saleNum: 3 },
    { shelf: 0, name: '苹果', saleNum: 5, updateTime: 'now' },
    { shelf: 0, name: '红苹果', saleNum: 5, updateTime: 'now' },
  ],
  ['prefers the user’s change to a colleague’s', { sort: 1 }, { sort: '2' }, { sort: 3 }, { sort: '2' }],
  [
    'keeps a field empty that the user has cleared',
    { sort: 1, unit: '箱' },
    { sort: '' },
    { sort: 1, unit: '箱' },
    { sort: '' },
  ],
  [
    'ignores a text or switch that the user has changed back',
    { stock: 5, shelf: 1, isFood: 0, sort: null },
    { stock: '5', shelf: true, isFood: false, sort: '' },
    { stock: 3, shelf: 0, isFood: 1, sort: 9 },
    { stock: 3, shelf: 0, isFood: 1, sort: 9 },
  ],
  ['keeps a 0 that the user has entered', { stock: null }, { stock: '0' }, { stock: 7 }, { stock: '0' }],
  [
    'compares long ids and codes with leading zeros as texts',
    { brand: '1234567890123456781', code: '007' },
    { brand: '1234567890123456782', code: '7' },
    { brand: '1', code: '1' },
    { brand: '1234567890123456782', code: '7' },
  ],
  [
    'matches rows by id and keeps the latest stock of each',
    { skus: [sku('1', 9), sku('2', 8)] },
    { skus: [sku('1', 9, '12'), sku('2', '20')] },
    { skus: [sku('2', 6), sku('1', 7)] },
    { skus: [sku('2', '20'), sku('1', 7, '12')] },
  ],
  [
    'keeps rows added by the user or a colleague, and removes rows deleted by either of them',
    { skus: [sku('1', 1), sku('2', 2), sku('3', 3)] },
    { skus: [sku('3', 3), sku('1', '5'), { stock: 'new' }] },
    { skus: [sku('2', 2), sku('3', 0), sku('4', 4)] },
    { skus: [sku('3', 0), sku('4', 4), { stock: 'new' }] },
  ],
  [
    'does not add rows again if they were saved but the response was lost',
    { skus: [sku('1', 1)] },
    { skus: [sku('1', 1), { id: '', size: 'M', stock: '4' }, { size: 'L', stock: '4' }] },
    { skus: [sku('1', 1), { id: '2', size: 'M', stock: 4 }] },
    {
      skus: [sku('1', 1), { id: '2', size: 'M', stock: 4 }, { size: 'L', stock: '4' }],
    },
  ],
  [
    'treats a list without ids as one value',
    { ensureIds: ['1'], pictures: ['a'], lines: [{ id: '', count: 1 }] },
    { ensureIds: ['1', '2'], pictures: ['a'], lines: [{ id: '7', count: 1 }] },
    { ensureIds: ['3'], pictures: ['b'], lines: [{ id: '', count: 2 }] },
    { ensureIds: ['1', '2'], pictures: ['b'], lines: [{ id: '7', count: 1 }] },
  ],
  [
    'merges a nested record that is missing in one of the versions',
    { card: null, service: { time: 60 } },
    { card: { days: '3' }, service: { time: 60 } },
    { card: null, service: null },
    { card: { days: '3' }, service: null },
  ],
])('merging a record %s', (_, before, edited, latest, merged) => {
  const inputs = JSON.stringify([before, edited, latest])
  expect(mergeChanges(before, edited, latest)).toEqual(merged)
  expect(JSON.stringify([before, edited, latest])).toBe(inputs)
})

test('merges related fields of a record, such as type and value, as a group', () => {
  const rules = { together: [['type', 'value']], keyOf: ({ size }: { size?: unknown }) => size }
  const before = { type: 2, value: '30', skus: [{ size: 'S', stock: 1 }] }
  const latest = {
    type: 3,
    value: '2027-01-01',
    skus: [
      { size: 'S', stock: 0 },
      { size: 'M', id: '8' },
    ],
  }
  const edited = { type: 2, value: '60', skus: [...before.skus, { size: 'M', stock: '4' }] }
  expect(mergeChanges<object>(before, edited, latest, rules)).toEqual({
    type: 2,
    value: '60',
    skus: [
      { size: 'S', stock: 0 },
      { size: 'M', stock: '4', id: '8' },
    ],
  })
  expect(mergeChanges<object>(before, before, latest, rules)).toEqual(latest)
})

test.each<[string, object, object, object, string[]]>([
  [
    'a field that the user and a colleague have changed',
    { a: 'x', b: 1, c: 1 },
    { a: 'y', b: 2, c: 1 },
    { a: 'z', b: 1, c: 3 },
    ['a'],
  ],
  [
    'nothing if the user and a colleague have made the same change',
    { a: 'x', b: 1 },
    { a: 'y', b: '2.50' },
    { a: ' y ', b: 2.5 },
    [],
  ],
  [
    'a field of a list row that the user and a colleague have changed',
    { l: [{ id: 1, v: 1 }] },
    { l: [{ id: 1, v: 2 }] },
    { l: [{ id: 1, v: 3 }] },
    ['v'],
  ],
  [
    'nothing for a list to which the back end has only added fields',
    { l: [] },
    {
      l: [
        { id: '', n: 1 },
        { id: '', n: 2 },
      ],
    },
    {
      l: [
        { id: '', n: '1', at: 'now' },
        { id: '', n: '2', at: 'now' },
      ],
    },
    [],
  ],
  ['nothing for a 0 that means empty', { a: null, b: 0 }, { a: '5', b: '5' }, { a: 0 }, []],
  [
    'nothing for an image URL with a new signature',
    { url: 'https://a/1.PNG?sign=1', urls: '/1.png?s=1,/2.png?s=1' },
    { url: 'https://a/2.png?sign=1', urls: '/2.png?s=1' },
    { url: 'https://a/1.PNG?sign=2', urls: '/1.png?s=2,/2.png?s=2' },
    [],
  ],
  [
    'a text that a colleague has changed after a question mark',
    { text: '<p>一斤/两斤?周一发货</p>' },
    { text: '<p>两斤</p>' },
    { text: '<p>一斤/两斤?周二发货</p>' },
    ['text'],
  ],
  [
    'a video or link that a colleague has replaced',
    { text: '<iframe src="https://a/player.html?vid=1">', link: 'https://m.shop.com?id=1' },
    { text: '<p>两斤</p>', link: '' },
    { text: '<iframe src="https://a/player.html?vid=2">', link: 'https://m.shop.com?id=2' },
    ['text', 'link'],
  ],
  ['nothing for a list in a different order', { l: ['1', '2'] }, { l: ['1', '2', '3'] }, { l: [2, 1] }, []],
  [
    'a field that is related to one that the user has changed',
    { type: 2, value: '30' },
    { type: 2, value: '60' },
    { type: 3, value: '30' },
    ['type'],
  ],
])('reports as a merge conflict: %s', (_, before, edited, latest, fields) => {
  const clashes: EditConflict[] = []
  mergeChanges(before, edited, latest, { together: [['type', 'value']] }, clashes)
  expect(clashes.map(({ field }) => field)).toEqual(fields)
})

test('keeps changes to related fields in different parts of a record, but reports the changes of the colleague', () => {
  const rules = { related: [['price', 'services', 'count']] }
  const of = (price: number, services: string[], { stock = 1, count = 1, name = '剪发' } = {}) => ({
    skus: [{ id: 'S', price, stock }],
    card: { services: services.map((id) => ({ id, count, name })) },
  })
  const reported = (edited: object, latest: object) => {
    const clashes: EditConflict[] = []
    const merged = mergeChanges<object>(of(90, ['a']), edited, latest, rules, clashes)
    return [merged, clashes.map(({ field, latest, isKept }) => [field, latest, isKept])]
  }
  const more = of(90, ['a', 'b'])
  expect(reported(of(50, ['a']), more)).toEqual([
    of(50, ['a', 'b']),
    [['services', more.card.services, true]],
  ])
  expect(reported(of(50, ['a']), of(90, ['a'], { count: 9 }))).toEqual([
    of(50, ['a'], { count: 9 }),
    [['count', 9, true]],
  ])
  expect(reported(more, of(50, ['a']))).toEqual([of(50, ['a', 'b']), [['price', 50, true]]])
  // The user has also changed the service that was there before.
  expect(reported(of(50, ['a'], { count: 4 }), more)[1]).toEqual([['services', expect.anything(), true]])
  // The user has also added a service, which has no id yet.
  const withNew = of(50, ['a'])
  withNew.card.services.push({ id: '', count: 1, name: '烫发' })
  expect(reported(withNew, of(90, ['a'], { count: 9 }))[1]).toEqual([['count', 9, true]])
  // Neither a sale nor a new name of a service is related to the price.
  const later = { stock: 0, name: '剪发（总监）' }
  expect(reported(of(50, ['a']), of(90, ['a'], later))).toEqual([of(50, ['a'], later), []])
})

test.each<[string, latest: object, merged: object, clashes: string[]]>([
  ['accepts the user’s own saved change', { name: 'b', unit: '箱' }, { name: 'c', unit: '箱' }, []],
  ['sends a change again that was not saved', { name: 'a' }, { name: 'c', unit: '箱' }, []],
  ['reports a colleague’s change', { name: 'z', unit: '' }, { name: 'c', unit: '箱' }, ['name']],
])('merges changes after a save whose response was lost: %s', (_, latest, merged, fields) => {
  // Although 0 usually means the same as a missing value, the 0 that the user has entered must be kept.
  const typed = { unit: '箱', sort: '0' }
  const [before, sent, edited]: object[] = [{ name: 'a' }, { name: 'b', ...typed }, { name: 'c', ...typed }]
  const inList = (row?: object) => ({ rows: [{ id: '1', ...row }], sold: row === latest ? 2 : 1 })
  const clashes: EditConflict[] = []
  const known = lastStateKnownToUser(inList(before), inList(sent), inList(latest))
  expect(mergeChanges(known, inList(edited), inList(latest), {}, clashes)).toEqual({
    rows: [{ id: '1', ...merged, sort: '0' }],
    sold: 2,
  })
  expect(clashes.map(({ field }) => field)).toEqual(fields)
})

test('asks about a new row that the user changes again, if a sale has changed another row after a lost response', () => {
  const [before, sent, edited, latest]: object[] = [
    [{ id: '1', stock: 5 }, { id: '2' }],
    [{ id: '1', stock: 5 }, { price: 50 }],
    [{ id: '1', stock: 5 }, { price: 55 }],
    [
      { id: '1', stock: 4 },
      { id: '9', price: 50 },
    ],
  ].map((rows) => ({ rows }))
  const clashes: EditConflict[] = []
  expect(mergeChanges(lastStateKnownToUser(before!, sent!, latest!), edited!, latest!, {}, clashes)).toEqual(
    edited,
  )
  expect(clashes.map(({ field }) => field)).toEqual(['rows'])
})

const service = (num: number, old: number) => ({ services: [{ num, right: { num: old } }] })

test.each<[string, before: object, sent: object, edited: object, latest: object, merged: object]>([
  [
    'a list row that also contains its old version',
    service(10, 10),
    service(30, 10),
    service(30, 10),
    service(30, 30),
    service(30, 30),
  ],
  [
    'a description that the back end has rewritten',
    { text: '<p>a</p>' },
    { text: '<p>b<br></p>' },
    { text: '<p>c</p>' },
    { text: '<p>b<br/></p>' },
    { text: '<p>c</p>' },
  ],
  [
    'a new row that the user changes again',
    { rows: [{ id: '1' }, { id: '2' }] },
    { rows: [{ id: '1' }, { price: 50 }] },
    { rows: [{ id: '1' }, { price: 55 }] },
    { rows: [{ id: '1' }, { id: '9', price: 50 }] },
    { rows: [{ id: '1' }, { price: 55 }] },
  ],
  [
    'a change that the user takes back',
    { price: 10 },
    { price: '8' },
    { price: '10' },
    { price: 8 },
    { price: '10' },
  ],
])('recognizes the user’s own saved change: %s', (_, before, sent, edited, latest, merged) => {
  const clashes: EditConflict[] = []
  expect(mergeChanges(lastStateKnownToUser(before, sent, latest), edited, latest, {}, clashes)).toEqual(
    merged,
  )
  expect(clashes).toEqual([])
})

test('merges a description with large embedded images quickly', { timeout: 5000 }, () => {
  const text = (word: string) =>
    `<p>${word}</p><img src="data:image/png;base64,${'iVBORw0K/'.repeat(100_000)}">`
  const clashes: EditConflict[] = []
  mergeChanges({ text: text('a') }, { text: text('b') }, { text: text('c') }, {}, clashes)
  expect(clashes).toHaveLength(1)
})
