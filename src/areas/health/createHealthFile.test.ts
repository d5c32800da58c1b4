/*
 * Creates a file under a customer's phone number against the test back end, then reads it back to
 * see which account it was attached to.
 */
import { expect, test } from 'vitest'
import { backEnd } from '../../../tests/backend'

const back = backEnd()
const customer = { phone: '13812345678', id: '1836985000000000001' }

// The search also finds parts of numbers, so 1381234567 can turn up this customer. `accountOf` has
// to pass him over because his full number differs.
test.each([
  ['the number', customer.phone, true],
  ['a number without its last digit', customer.phone.slice(0, -1), false],
])('with %s of a customer a file goes to the right account', async (_, phone, isHis) => {
  const user = await back.signIn('owner')
  const { createHealthFile } = await import('./createHealthFile')
  const { newFile } = await import('./records/fileDraft')
  const { getUserFile, templateList } = await import('./api/files')
  const [template] = (await templateList({ enable: 1 })).data!
  const draft = { ...newFile(user, template!, { isSelf: false, avatar: '' }), realName: '许诺', phone }
  const file = (await getUserFile(await createHealthFile(draft))).data!
  expect(file.userId === customer.id).toBe(isHis)
})
