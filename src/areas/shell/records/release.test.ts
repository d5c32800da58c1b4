import { expect, test } from 'vitest'
import { installMethod, isHttpsFromExactHost, isNewer, updateText } from './release'

test.each([
  [1054, 'https://a.example/app.apk', true],
  ['1054', 'https://a.example/app.apk', true],
  [1053, 'https://a.example/app.apk', false],
  ['999', 'https://a.example/app.apk', false],
  ['1.0.54', 'https://a.example/app.apk', false],
  [1054, '', false],
])('whoever runs 1053 is offered %j at %j: %j', (version, downloadLink, offered) =>
  expect(isNewer({ version, downloadLink }, 1053)).toBe(offered),
)

test.each([
  ['https://a.example/app.wgt', 'package', 'package', 'browser'],
  ['https://a.example/APP.WGT', 'package', 'package', 'browser'],
  ['https://a.example/app.html', 'browser', 'browser', 'browser'],
  ['https://a.example/app.apk', 'installer', 'browser', 'browser'],
  ['https://store.example/id1', 'installer', 'browser', 'browser'],
])('%s is on Android for the %s, on iOS for the %s', (link, android, ios, web) => {
  expect([installMethod(link, 'android'), installMethod(link, 'ios'), installMethod(link, 'web')]).toEqual([
    android,
    ios,
    web,
  ])
})

test.each([
  ['https://files.shop.example/app.apk', true],
  ['https://FILES.shop.example/app.apk', true],
  ['http://files.shop.example/app.apk', false],
  ['https://files.shop.example.evil.example/app.apk', false],
  ['https://files.shop.example@evil.example/app.apk', false],
  ['https://evil.example/files.shop.example/app.apk', false],
])("an installer at %s is the publisher's: %j", (link, ours) =>
  expect(isHttpsFromExactHost(['shop.example', 'files.shop.example'], link)).toBe(ours),
)

test('both ways to write a new line begin one', () =>
  expect(updateText({ version: 1, updateContent: 'a\nb\\nc' })).toBe('a\nb\nc'))
