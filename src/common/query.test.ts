import { expect, test } from 'vitest'
import { parseJsonParam, pageQueryText, parseQuery, queryText } from './query'

test('parseQuery restores the values that queryText has encoded', () => {
  const values = {
    name: 'A&B=1 50%+#',
    cut: '好吃\ud83d',
    empty: '',
    zero: 0,
    no: false,
    nothing: null,
    left: undefined,
    list: [1, '二'],
  }
  expect(parseQuery(queryText(values))).toEqual({
    name: 'A&B=1 50%+#',
    cut: '好吃\ufffd',
    empty: '',
    zero: '0',
    no: 'false',
    nothing: 'null',
    list: '[1,"二"]',
  })
})

test("leaves fields without a value out of a page's address", () => {
  expect(pageQueryText({ id: '7', name: null, status: 0, from: undefined })).toBe('id=7&status=0')
})

test.each([
  ['a=1&a=2', { a: '2' }],
  ['a=b=c&&d', { a: 'b=c', d: '' }],
  ['rate=50%&plus=1+1', { rate: '50%', plus: '1+1' }],
  ['', {}],
])('parses the query %j', (text, query) => expect(parseQuery(text)).toEqual(query))

test.each([
  ['{"remark":"50% off"}', { remark: '50% off' }],
  [encodeURIComponent('{"remark":"50% off"}'), { remark: '50% off' }],
  ['{broken', undefined],
  [undefined, undefined],
])('parses the record in the query parameter %j', (text, record) =>
  expect(parseJsonParam(text)).toEqual(record),
)
