import { expect, test } from 'vitest'
import { buttonsOf, leadsThere, nextStep } from './appointmentButtons'
import type { Setting } from './appointmentButtons'
import { appointmentSettings } from './appointmentSettings'

const plain: Setting = { startsServicesInApp: false, isBookable: false }
const serving: Setting = { startsServicesInApp: true, isBookable: false }
const bookable: Setting = { startsServicesInApp: false, isBookable: true }

test.each<[number | string, Setting, string, string?]>([
  [1, plain, 'accept cancel', 'accept'],
  ['1', serving, ''],
  [2, plain, ''],
  ['2', serving, 'start', 'start'],
  [3, plain, ''],
  [3, serving, 'end', 'end'],
  [4, serving, ''],
  [5, bookable, ''],
  [6, serving, 'assign reject', 'assign'],
  ['6', bookable, 'assign accept cancel reject', 'assign'],
])('what can be done with an appointment in state %s: %o', (status, setting, buttons, next) => {
  const shown = buttonsOf({ order_id: '1', status }, setting)
  expect(shown.join(' ')).toBe(buttons)
  expect(nextStep(shown)).toBe(next)
})

test.each<[number, number | null, Setting, boolean]>([
  [1, 2, plain, true],
  [1, 1, plain, false],
  [1, null, plain, false],
  [4, 2, serving, false],
  [2, 1, serving, true],
])('the way is shown: state %s, service type %s, %o', (status, service_type, setting, isShown) => {
  expect(leadsThere({ order_id: '1', status, service_type }, setting)).toBe(isShown)
})

test('where nothing is configured, everything is allowed; what is configured counts as it stands', () => {
  const all = { canShopAssign: true, offers: { partners: true, all: true }, startsServicesInApp: false }
  expect(appointmentSettings(null)).toEqual(all)
  expect(appointmentSettings({ modes: ['baby', 'normal'], allowRobOrder: true })).toEqual({
    canShopAssign: false,
    offers: { partners: false, all: true },
    startsServicesInApp: true,
  })
  expect(appointmentSettings({ modes: ['normal', 'share'] }).startsServicesInApp).toBe(false)
  expect(appointmentSettings({ modes: [] }).startsServicesInApp).toBe(false)
})
