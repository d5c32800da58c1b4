/*
 * Compares the faults that `findUpdateFaults` reports with a text for each settings object. An
 * empty text means that the list must be empty.
 */
import { expect, test } from 'vitest'
import { findUpdateFaults } from './builtSettings.js'

test.each([
  [{ basePath: 'https://api.my-shop.com', updateKey: 'own' }, ''],
  [{ basePath: '/', updateKey: 'own' }, '"basePath" is "/"'],
  [{ basePath: 'http://localhost', updateKey: 'own' }, '"basePath" is "http://localhost"'],
  [{ basePath: 'https://api.my-shop.com' }, 'Add "updateKey": "key of the signature"'],
  [{ basePath: 'https://api.my-shop.com', updateKey: 'own', appId: '' }, '"appId" is empty'],
])('reports a mistake in the settings of an app update, if there is one: %o', (settings, fault) => {
  // The list must have exactly one message, so a second message about the same settings also fails
  // the test.
  const faults = findUpdateFaults(settings, 'key of the signature')
  expect(faults).toEqual(fault ? [expect.stringContaining(fault)] : [])
})
