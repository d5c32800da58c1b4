import { expect, test, vi } from 'vitest'
import { logError, loggedErrors } from './log'

const chromeStack = `TypeError: Can't read 13800138000 of order.js
    at save (https://my-shop.com/shop/assets/OrderPage-B_x-1.js:1:2345)
    at async https://my-shop.com/shop/assets/start-C2.js:20:7
    at async Promise.all (index 0)`
const safariStack = `save@capacitor://localhost/assets/OrderPage-B_x-1.js:1:2345
@capacitor://localhost/assets/start-C2.js:20:7
[native code]`

test.each([
  ['Chrome', chromeStack],
  ['Safari', safariStack],
])('lists an error of %s with the places in the code, but without its message', (_, stack) => {
  vi.spyOn(console, 'error').mockReturnValue()
  logError('The app has failed.', Object.assign(new TypeError("Can't read 13800138000"), { stack }))
  expect(loggedErrors[0]?.text).toBe(
    'The app has failed.\nTypeError\nOrderPage-B_x-1.js:1:2345\nstart-C2.js:20:7',
  )
})
