import { expect, test } from 'vitest'
import { appointmentButtons, needsNavigation, findNextStepButton } from './appointmentButtons'
import type { ButtonSettings } from './appointmentButtons'
import { toAppointmentSettings } from './appointmentSettings'

const plain: ButtonSettings = { startsServicesInApp: false, isBookable: false }
const serving: ButtonSettings = { startsServicesInApp: true, isBookable: false }
const bookable: ButtonSettings = { startsServicesInApp: false, isBookable: true }

test.each<[number | string, ButtonSettings, string, string?]>([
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
])(
  'shows only the allowed buttons for an appointment with status %s and settings %o',
  (status, setting, buttons, next) => {
    const shown = appointmentButtons({ order_id: '1', status }, setting)
    expect(shown.join(' ')).toBe(buttons)
    expect(findNextStepButton(shown)).toBe(next)
  },
)

test.each<[number, number | null, ButtonSettings, boolean]>([
  [1, 2, plain, true],
  [1, 1, plain, false],
  [1, null, plain, false],
  [4, 2, serving, false],
  [2, 1, serving, true],
])(
  'decides whether an appointment has a button for directions: status %s, service type %s, settings %o',
  (status, service_type, setting, isShown) => {
    expect(needsNavigation({ order_id: '1', status, service_type }, setting)).toBe(isShown)
  },
)

test('allows all appointment features without a configuration, otherwise only the configured ones', () => {
  const all = { canShopAssign: true, offers: { partners: true, all: true }, startsServicesInApp: false }
  expect(toAppointmentSettings(null)).toEqual(all)
  expect(toAppointmentSettings({ modes: ['baby', 'normal'], allowRobOrder: true })).toEqual({
    canShopAssign: false,
    offers: { partners: false, all: true },
    startsServicesInApp: true,
  })
  expect(toAppointmentSettings({ modes: ['normal', 'share'] }).startsServicesInApp).toBe(false)
  expect(toAppointmentSettings({ modes: [] }).startsServicesInApp).toBe(false)
})
