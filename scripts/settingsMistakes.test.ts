import { execSync } from 'node:child_process'
import { mkdtempSync, readdirSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import process from 'node:process'
import { expect, test } from 'vitest'
import { readSettings } from './settingsPlugin.ts'
import { findAppIdMistakes, findSettingsMistakes, findUpdateMistakes } from './settingsMistakes.ts'

const settings = readSettings('sandbox/settings.json')

test.each([
  [{ logoURL: '/logo.svg' }, '"logoURL" doesn\'t exist. Did you mean "logoUrl"?'],
  [{ endpoints: { menus: '/menu' } }, '"endpoints.menus" doesn\'t exist. Did you mean "endpoints.menu"?'],
  [{ firstShop: { id: '1' } }, '"firstShop.name" is missing.'],
  [{ tenant_id: 1465120394857263104 }, '"tenant_id" must be a text in quotation marks.'],
  [{ applyWork: 'false' }, '"applyWork" must be true or false, without quotation marks.'],
  [{ SDKAPPID: '1400' }, '"SDKAPPID" must be a number without quotation marks.'],
  [{ installerHosts: 'files.my-shop.com' }, '"installerHosts" must be a list in square brackets.'],
  [{ firstShop: null }, '"firstShop" must be like this: {"id":"","name":""}.'],
  [{ basePath: 'https://api.my-shop.com ' }, '"basePath" must be an address without spaces that begins with'],
  [{ basePath: '//api.my-shop.com' }, '"basePath" must be an address'],
  [{ basePath: 'https://api.my-shop.com:99999' }, '"basePath" must be an address'],
  [{ basePath: '' }, '"basePath" must be an address'],
  [{ webAddress: 'my-shop.com' }, '"webAddress" must be an address'],
  [{ tenant_id: '' }, '"tenant_id" must be the id of your tenant'],
  [{ clientCredential: '' }, '"clientCredential" must be Base64 of "id:secret"'],
  [{ clientCredential: 'app:test' }, '"clientCredential" must be Base64 of "id:secret"'],
  [{ clientCredential: btoa('app:test\n') }, '"clientCredential" must be Base64 of "id:secret"'],
  [{ signingKey: '5d1e0c7b94a8 ' }, '"signingKey" must be a key without spaces at its ends'],
  [{ securityKey: '20261222 0261222' }, '"securityKey" must be the key of the back end: 16 characters'],
  [{ securityKey: '' }, '"securityKey" must be the key of the back end: 16 characters'],
  [{ updateKey: `MC4CAQAwBQYDK2VwBCIEI${'A'.repeat(43)}` }, 'not the content of update.pem'],
])('reports a mistake in the settings: %o', (change, message) => {
  expect(findSettingsMistakes({ ...settings, ...change })).toEqual([expect.stringContaining(message)])
})

test('accepts credentials with an empty secret', () =>
  expect(findSettingsMistakes({ ...settings, clientCredential: btoa('app:') })).toEqual([]))

test('reports all mistakes at once', () => {
  const mistakes = findSettingsMistakes({ ...settings, basePath: 5, securityKey: 5, applywork: true })
  expect(mistakes).toHaveLength(3)
})

const sampleFiles = readdirSync('sandbox/tenants').map((name) => `sandbox/tenants/${name}`)

test.each(['sandbox/settings.json', ...sampleFiles])('accepts the settings in %s', (file) => {
  expect(findSettingsMistakes(readSettings(file))).toEqual([])
})

test('reads a settings file with a byte order mark, and names the line of a mistake', () => {
  const file = join(mkdtempSync(join(tmpdir(), 'settings-')), 'my-shop.json')
  writeFileSync(file, '\uFEFF{ "tenant_id": "1" }')
  expect(readSettings(file)).toEqual({ tenant_id: '1' })
  writeFileSync(file, '{\n  "tenant_id": "1"\n  "basePath": "/api"\n}')
  expect(() => readSettings(file)).toThrow(/my-shop.json can't be read: .*line 3/)
})

test('requires https addresses for phones', () => {
  const { tenant_id, clientCredential, securityKey } = settings
  const phoneSettings = { tenant_id, clientCredential, securityKey, basePath: 'https://api.my-shop.com' }
  expect(findSettingsMistakes(phoneSettings, { forPhones: true })).toEqual([])
  const changes = { mapPath: 'http://localhost', logoUrl: '/logo.svg' }
  expect(findSettingsMistakes({ ...phoneSettings, ...changes }, { forPhones: true })).toEqual([
    '"logoUrl" must be an address without spaces that begins with "https://".',
    '"mapPath" must be an address without spaces that begins with "https://".',
  ])
})

test('refuses ids of phone apps that Android or iOS would refuse', () => {
  const ids = ['com.myshop.admin', 'com.my-shop.admin', 'com.my_shop.admin', 'com.1shop.admin', 'myshop']
  expect(ids.filter((id) => !findAppIdMistakes(id).length)).toEqual(['com.myshop.admin'])
})

test('refuses to build phone apps with the sample settings', () => {
  const run = () => execSync('npm run phone', { env: { ...process.env, SETTINGS: '' }, stdio: 'pipe' })
  expect(run).toThrow(/"basePath" must be an address/)
})

test('reports settings with which phones would never install another update', () => {
  expect(findUpdateMistakes({ updateKey: 'own' }, 'key of the signature')).toEqual([])
  expect(findUpdateMistakes({ appId: '' }, 'key of the signature')).toEqual([
    expect.stringContaining('Add "updateKey": "key of the signature"'),
    expect.stringContaining('"appId" is empty'),
  ])
})
