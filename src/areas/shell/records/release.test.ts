/*
 * Checks the decisions about a release: whether to offer it, how to install it, whether its link
 * belongs to an expected host, and how its description is shown.
 */
import { expect, test } from 'vitest'
import { installMethod, isHttpsFromExactHost, isNewer, updateText } from './release'

// Versions may be numbers or numeric texts. The text "999" must compare as a number, since as text
// it would be greater than "1053". An equal version, a dotted version or an empty link means no
// offer.
test.each([
  [1054, 'https://a.example/app.apk', true],
  ['1054', 'https://a.example/app.apk', true],
  [1053, 'https://a.example/app.apk', false],
  ['999', 'https://a.example/app.apk', false],
  ['1.0.54', 'https://a.example/app.apk', false],
  [1054, '', false],
])('offers the release %j with the link %j to users of version 1053: %j', (version, downloadLink, offered) =>
  expect(isNewer({ version, downloadLink }, 1053)).toBe(offered),
)

test.each([
  ['https://a.example/app.wgt', 'package', 'package', undefined],
  ['https://a.example/APP.WGT', 'package', 'package', undefined],
  ['https://a.example/app.html', 'browser', 'browser', 'browser'],
  ['https://a.example/app.apk', 'installer', 'browser', 'browser'],
  ['https://store.example/id1', 'installer', 'browser', 'browser'],
])('chooses how to install %s: on Android %s, on iOS %s, in browsers %s', (link, android, ios, web) => {
  // The key is filled in here, so that web builds are possible on phones. The next test covers the
  // empty key.
  const methods = (['android', 'ios', 'web'] as const).map((platform) => installMethod(link, platform, 'key'))
  expect(methods).toEqual([android, ios, web])
})

test("doesn't offer web builds to phones that have no key to check them", () =>
  expect(installMethod('https://a.example/app.wgt', 'android', '')).toBeUndefined())

// Upper case in the host is accepted, but the whole host must match. In the address with "@", the
// part before that sign is user information and the host is what follows.
test.each([
  ['https://files.shop.example/app.apk', true],
  ['https://FILES.shop.example/app.apk', true],
  ['http://files.shop.example/app.apk', false],
  ['https://files.shop.example.evil.example/app.apk', false],
  ['https://files.shop.example@evil.example/app.apk', false],
  ['https://evil.example/files.shop.example/app.apk', false],
])("checks whether an installer comes from the publisher's hosts: %s → %j", (link, ours) =>
  expect(isHttpsFromExactHost(['shop.example', 'files.shop.example'], link)).toBe(ours),
)

test('shows line breaks in the description of a release, also if they are escaped', () =>
  expect(updateText({ version: 1, updateContent: 'a\nb\\nc' })).toBe('a\nb\nc'))
