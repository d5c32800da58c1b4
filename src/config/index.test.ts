/*
 * Checks how `readConfig` completes addresses that begin with a slash, and which ones keep a slash
 * at the end.
 */
import { expect, test } from 'vitest'
import { readConfig } from '.'

test('removes slashes at the end of service addresses in the settings', () => {
  const settings = {
    basePath: 'https://api.my-shop.com/',
    dasDomain: '/',
    dispatchPath: '/dispatch/',
    mapPath: 'https://maps.my-shop.com/v1',
    markerService: 'https://maps.my-shop.com//',
    protocolUrl: '/agreement/',
    privacyPolicyUrl: 'https://my-shop.com/privacy/',
  }
  // For `dasDomain`, "/" becomes the origin plus "/" and then loses that slash. Stripping first
  // would leave an empty text without an origin.
  expect(readConfig(JSON.stringify(settings), 'https://my-shop.com')).toMatchObject({
    basePath: 'https://api.my-shop.com',
    dasDomain: 'https://my-shop.com',
    dispatchPath: 'https://my-shop.com/dispatch',
    mapPath: 'https://maps.my-shop.com/v1',
    markerService: 'https://maps.my-shop.com',
    protocolUrl: 'https://my-shop.com/agreement/',
    privacyPolicyUrl: 'https://my-shop.com/privacy/',
  })
})
