import { readdirSync } from 'node:fs'
import { expect, test } from 'vitest'
import { services } from '../src/config'
import { readSettings } from './settingsPlugin.ts'
import { findSettingsMistakes, findUpdateMistakes } from './settingsMistakes.ts'

const settings = readSettings('sandbox/settings.json')

test.each([
  [{ logoURL: '/logo.svg' }, '"logoURL" doesn\'t exist. Did you mean "logoUrl"?'],
  [
    { utilityKey: { multiplier: 3, sufix: 'a' } },
    '"utilityKey.sufix" doesn\'t exist. Did you mean "utilityKey.suffix"?',
  ],
  [{ tenant_id: 1465120394857263104 }, '"tenant_id" must be a text in quotation marks.'],
  [{ applyWork: 'false' }, '"applyWork" must be true or false, without quotation marks.'],
  [{ SDKAPPID: '1400' }, '"SDKAPPID" must be a number without quotation marks.'],
  [{ installerHosts: 'files.my-shop.com' }, '"installerHosts" must be a list in square brackets.'],
  [{ firstShop: null }, '"firstShop" must be like this: {"id":"","name":""}.'],
  [
    { basePath: 'https://api.my-shop.com ' },
    '"basePath" is "https://api.my-shop.com ". Write an address without spaces',
  ],
  [
    { webAddress: 'my-shop.com' },
    '"webAddress" is "my-shop.com". Write an address without spaces that begins with',
  ],
  [{ securityKey: '20261222 0261222' }, '"securityKey" must have 16 characters and no spaces'],
  [{ securityKey: '' }, '"securityKey" must have 16 characters and no spaces'],
])('reports a mistake in the settings: %o', (change, message) => {
  expect(findSettingsMistakes({ ...settings, ...change })).toEqual([expect.stringContaining(message)])
})

test('reports all mistakes at once', () => {
  const mistakes = findSettingsMistakes({ ...settings, basePath: 5, securityKey: 5, applywork: true })
  expect(mistakes).toHaveLength(3)
})

const sampleFiles = readdirSync('sandbox/tenants').map((name) => `sandbox/tenants/${name}`)

test.each(['sandbox/settings.json', ...sampleFiles])('accepts the settings in %s', (file) => {
  expect(findSettingsMistakes(readSettings(file))).toEqual([])
})

const phoneServices = Object.fromEntries(services.map((name) => [name, 'https://api.my-shop.com']))
const phoneSettings = { securityKey: '2026122220261222', ...phoneServices }

test.each([
  [{}, []],
  [{ basePath: '/' }, ['"basePath" is "/". Write an address without spaces that begins with "https://".']],
  [{ mapPath: 'http://localhost' }, ['"mapPath" is "http://localhost"']],
  [{ dispatchPath: undefined }, ['"dispatchPath" is ""']],
  [{ logoUrl: '/logo.svg' }, ['"logoUrl" is "/logo.svg"']],
])('requires https addresses for phones: %o', (change, messages) => {
  const changed = JSON.parse(JSON.stringify({ ...phoneSettings, ...change }))
  expect(findSettingsMistakes(changed, { forPhones: true })).toEqual(
    messages.map((message) => expect.stringContaining(message)),
  )
})

test('reports settings with which phones would never install another update', () => {
  expect(findUpdateMistakes({ updateKey: 'own' }, 'key of the signature')).toEqual([])
  expect(findUpdateMistakes({ appId: '' }, 'key of the signature')).toEqual([
    expect.stringContaining('Add "updateKey": "key of the signature"'),
    expect.stringContaining('"appId" is empty'),
  ])
})
