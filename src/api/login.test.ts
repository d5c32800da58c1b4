/*
 * Signs in through `loginByUsername` against the back end from `startBackEnd`, with a captcha
 * fetched for the same random key. Then checks the replies, and that the plain password appears
 * neither in the recorded requests nor in the diagnostics.
 */
import { expect, test, vi } from 'vitest'
import { encryption } from '@/common/encryption'
import { base64decode, randomLenNum } from '@/common/texts'
import { startBackEnd } from '../../tests/backend'

const back = startBackEnd()

test('encrypts the password and sends it with the captcha code', async () => {
  const { loginByUsername, randomStr } = await import('./login')
  const signIn = async (password: string, wrong = '') => {
    const key = randomLenNum(4, true)
    const picture = await (await fetch(randomStr + key)).text()
    // The picture holds its digits as text between two tags. `wrong` is appended to them, so '0'
    // turns 1234 into 12340.
    const form = { username: 'clerk', password, randomStr: key, code: />(\d+)</.exec(picture)![1]! + wrong }
    const securityKey = back.settings.securityKey as string
    return loginByUsername(encryption({ data: form, key: securityKey, param: ['password'] }))
  }
  expect(await signIn('123456')).toMatchObject({ username: 'clerk', id: expect.stringMatching(/^\d{19}$/) })
  expect(await signIn('密码 &+%')).toMatchObject({ code: 1, msg: '用户名或密码错误' })
  expect(await signIn('123456', '0')).toMatchObject({ code: 1, msg: '图形验证码错误' })
  expect(back.seen.map(({ line }) => line).join()).not.toContain('123456')

  const diagnostics = JSON.stringify(vi.mocked(console.info).mock.calls)
  expect(diagnostics).toContain('/auth/oauth/token')
  // An equals sign would show that a query string was logged, and a run of 30 characters a token.
  expect(diagnostics).not.toMatch(/password|=|[\w-]{30}/)
})

test('decodes Base64 with Chinese text', () =>
  expect(base64decode('5omT5Y2w5py6OjEyMw==')).toBe('打印机:123'))
