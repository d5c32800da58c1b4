import { expect, test } from 'vitest'
import { codeTotext, regionData } from './regions'

const districts = (city: string) =>
  regionData
    .flatMap(({ children }) => children)
    .find(({ value }) => value === city)!
    .children.map(({ value }) => [`${city.slice(0, 2)}0000`, city, value])

test('every province has cities and every city has districts', () => {
  const cities = regionData.flatMap(({ children }) => children)
  expect(regionData).toHaveLength(34)
  expect(regionData.every(({ children }) => children.length)).toBe(true)
  expect(cities.every(({ children }) => children.length)).toBe(true)
})

test.each([
  ['a district', [['320000', '320100', '320106']], ['江苏省-南京市-部分区域']],
  ['a code as a number', [[320000, 320100, 320106]], ['江苏省-南京市-部分区域']],
  ['a whole city', districts('320100'), ['江苏省-南京市']],
  [
    'cities in the order of their codes',
    [['320000', '320500', '320505'], ...districts('320100')],
    ['江苏省-南京市', '江苏省-苏州市-部分区域'],
  ],
  ['a whole province', [...districts('110100')], ['北京市-全部城市']],
  [
    'several provinces',
    [...districts('110100'), ['320000', '320100', '320106']],
    ['北京市-全部城市', '江苏省-南京市-部分区域'],
  ],
  ['no region', [], []],
  ['an unknown region', [['990000', '990100', '990101']], []],
])('summarizes the selected regions: %s', (_, codes, texts) => {
  expect(codeTotext(codes)).toEqual(texts)
})

test('joins the summaries of several regions', () => {
  const codes = [...districts('110100'), ['320000', '320100', '320106']]
  expect(codeTotext(codes, 'text')).toBe('北京市-全部城市、江苏省-南京市-部分区域')
})
