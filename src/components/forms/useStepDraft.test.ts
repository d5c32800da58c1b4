import { beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import { Failure } from '@/platform/failure'
import { useStepDraft } from './useStepDraft'

vi.mock('./useInterruptedInput', () => ({ useInterruptedInput: () => {} }))

let received: string[] = []
let isCut = false
const reach = () => {
  if (isCut) throw new Failure('request:fail')
}
/**
 * Opens the form for one step of an order, e.g. a payment. Returns the form's data and a function that submits the form.
 * `refused` is a refused payment request that the user corrects.
 */
function openForm(refused?: object) {
  const form = reactive({ amount: '', parts: [] as { id: string; count: number }[], ...refused })
  const draft = useStepDraft(
    'top-up',
    '1',
    form,
    async (before: number) => (reach(), received.length > before),
    { isForOneRequest: Boolean(refused) },
  )
  const send = () =>
    draft.once(
      async () => {
        received.push(form.amount)
        reach()
      },
      () => received.length,
    )
  return { form, send }
}
/** Submits the amount 80. The connection is lost before the response arrives. */
async function lose(refused?: object) {
  const { form, send } = openForm(refused)
  Object.assign(form, { amount: '80', parts: [{ id: 'hose', count: 1 }] })
  isCut = true
  await expect(send()).rejects.toThrow()
  return { form, send }
}

beforeEach(() => {
  const kept = new Map<string, string>()
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => kept.get(key) ?? null,
    setItem: (key: string, text: string) => kept.set(key, text),
    removeItem: (key: string) => kept.delete(key),
  })
  received = []
  isCut = false
})

test('refuses changed input after a lost response if the original input was saved', async () => {
  const { form, send } = await lose()
  await expect(send()).rejects.toThrow()
  isCut = false
  form.amount = '60'
  form.parts[0]!.count = 2
  form.parts.push({ id: 'valve', count: 1 })
  await expect(send()).rejects.toThrow('修改前的内容已提交成功')
  expect(received).toEqual(['80'])

  // After the form was opened again, only the changed amount and the added part are left.
  const next = openForm()
  await new Promise((done) => setTimeout(done))
  expect(next.form).toEqual({ amount: '60', parts: [{ id: 'valve', count: 1 }] })
  await next.send()
  expect(received).toEqual(['80', '60'])
  expect(openForm().form.amount).toBe('')
})

test('starts the next payment request without the amount of the last one, even if the user has corrected it', async () => {
  const refused = (sign: number) => ({ picture: `/1.png?sign=${sign}` })
  const { form } = await lose(refused(1))
  form.amount = '120'
  // While the connection is lost, the corrected amount is kept, although the picture has a new signature.
  expect(openForm(refused(2)).form.amount).toBe('120')
  await new Promise((done) => setTimeout(done))
  isCut = false
  const next = openForm(refused(3))
  await vi.waitFor(() => expect(next.form).toEqual({ amount: '', parts: [], ...refused(3) }))
})

test('submits a form only once if the user tries again after a lost response', async () => {
  const { send } = await lose()
  isCut = false
  await send()
  expect(received).toEqual(['80'])
  expect(openForm().form.amount).toBe('')
})

test('keeps the entered data on the phone until the back end has confirmed the submission', async () => {
  await lose()
  const { form } = openForm()
  await new Promise((done) => setTimeout(done))
  expect(form.amount).toBe('80')
  isCut = false
  const next = openForm()
  await vi.waitFor(() => expect(next.form.amount).toBe(''))
  next.form.parts.push({ id: 'valve', count: 1 })
  expect(openForm().form.parts).toEqual([{ id: 'valve', count: 1 }])
  next.form.amount = '30'
  await next.send()
  expect(received).toEqual(['80', '30'])
})
