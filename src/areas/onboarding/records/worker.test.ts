/*
 * Checks the messages of `validateWorkerRegistration` by varying a registration that has no errors
 * itself. `complete` has neither picture nor category, so the first case passes only while
 * `config.isShow` is true.
 */
import { expect, test } from 'vitest'
import { validateWorkerRegistration, newWorker } from './worker'

const complete = {
  ...newWorker(),
  name: '欧阳建国',
  phone_mob: '13912345678',
  code: '1234',
  password: 'abc123',
  comfirmpassword: 'abc123',
  latitude: { lat: 31.2, lng: 120.6 },
  card_id: '320506199003124528',
  card_img_z: 'front',
  card_img_f: 'back',
}

/**
 * Changes both fields together, because a mismatch would hide the format message.
 */
const withPassword = (password: string) => ({ password, comfirmpassword: password })
const badPassword = '请输入6-20个字母、数字、下划线密码'
/**
 * Digits 7 to 14 are the birth date: 19901312 has month 13 and 19900300 has day 0.
 */
const badNumber = '请输入正确的身份证号'

test.each<[given: Partial<typeof complete>, told: string[]]>([
  [{}, []],
  [{ phone_mob: '12912345678' }, ['手机号码有误，请重填']],
  [withPassword('abc12'), [badPassword]],
  [withPassword('abc-123'), [badPassword]],
  [withPassword('abcdefghij0123456789'), []],
  [{ comfirmpassword: 'abc124' }, ['密码不一致']],
  [{ card_id: '32050619900312452x' }, []],
  [{ card_id: '320506199013124528' }, [badNumber]],
  [{ card_id: '320506199003004528' }, [badNumber]],
  [{ card_img_f: '' }, ['请上传手持反面身份证']],
])("validates a worker's registration with %o: errors %o", (given, told) => {
  const reasons = Object.values(validateWorkerRegistration({ ...complete, ...given }))
  expect(reasons.filter(Boolean)).toEqual(told)
})
