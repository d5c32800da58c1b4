/*
 * Tests the wallet, top-up and error handling of the finance API against a test back end. A test
 * can set `back.answer` to replace the reply, then read the dialogs from `dialogState.modals` or
 * the requests from `back.seen`.
 */
import { beforeEach, expect, test } from 'vitest'
import { isRefusal } from '@/api/reply'
import { dialogState } from '@/platform/dialogs'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

// Without this reset, a replaced reply or an open dialog would carry over into the next test.
beforeEach(() => {
  back.answer = undefined
  dialogState.modals.splice(0)
})

test("stores the user's real name and bank card in the wallet, and sends a top-up order", async () => {
  const wallet = await import('./wallet')
  expect((await wallet.getCashInfo({ userId: '1' })).data).toBeFalsy()
  await wallet.saveIdCard({ realName: '吴美玲', idCard: '320501199001011234' })
  expect((await wallet.getIdCardCheck()).data).toBe(true)
  expect((await wallet.getIdCard()).data).toMatchObject({ realName: '吴美玲' })
  const card = {
    userId: '1',
    belongBank: '苏州银行',
    cardNum: '6222020200012345678',
    openAccountPlace: '吴中支行',
  }
  await wallet.saveCashInfo(card)
  expect((await wallet.getCashInfo({ userId: '1' })).data).toMatchObject(card)
  const option = (await wallet.getInvestList()).data[0]!
  await wallet.investRecharge({ amount: option.amount, optionId: option.id, paymentType: '1' })
  // The test doesn't pass `fromSource`, so this shows that the wallet function adds it.
  expect(JSON.parse(back.seen.at(-1)!.body)).toMatchObject({ fromSource: 'APP', optionId: option.id })
})

test('lists the top-up amounts for a signed-in user', async () => {
  const { getInvestList } = await import('./recharge')
  await back.signIn('owner')
  expect((await getInvestList({ current: 1, size: 10 })).data).toMatchObject({
    records: [{ amount: 100 }, {}, {}, {}],
  })
})

test('shows the error messages of the consumer mall, but no message about a missing session', async () => {
  const { mallRequest } = await import('./mall')
  const { getSysconfig } = await import('./agents')
  const url = '/mallapi/userinfo/headimg'
  // Sends a normal and a quiet request that fail alike, and returns the dialog texts. Both must
  // reject, but a single text is expected at most, because the quiet one shows nothing. Taking the
  // dialogs out also empties the list for the next call.
  const texts = async (status: number, body: object) => {
    // Creates a new response per request, since a response body can be read only once.
    back.answer = () => Response.json(body, { status })
    await expect(mallRequest({ url })).rejects.toThrow()
    await expect(getSysconfig({ key: 'agent' })).rejects.toThrow()
    return dialogState.modals.splice(0).map(({ question }) => question.content)
  }
  expect(await texts(200, { code: 1, msg: '余额不足' })).toEqual(['余额不足'])
  expect(await texts(503, {})).toEqual(['503错误，服务未启动'])
  // Without a `msg`, the text is put together from the path and the error.
  expect(await texts(500, { path: url, error: 'Internal' })).toEqual([`错误：${url} Internal`])
  expect(await texts(200, { code: 60001 })).toEqual([])
})

test('treats a response with an error code as a refusal, but not an empty response', async () => {
  const { saveIdCard } = await import('./wallet')
  // Turns the rejection into a value, so that the failure itself can be examined.
  const failureAfter = (answer: () => Response) => {
    back.answer = answer
    return saveIdCard({ realName: '吴美玲', idCard: '' }).catch((failure: unknown) => failure)
  }
  expect(isRefusal(await failureAfter(() => Response.json({ code: '1', msg: '已实名认证' })))).toBe(true)
  expect(isRefusal(await failureAfter(() => new Response('')))).toBe(false)
})
