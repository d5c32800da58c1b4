/*
 * Runs the message requests against a started back end as a signed-in owner, covering the read
 * mark, the former chat service's messages and a push notification.
 */
import { expect, test } from 'vitest'
import { startBackEnd } from '../../../../tests/backend'

const back = startBackEnd()

test('marks a notice as read in the back end', async () => {
  const user = await back.signIn('owner')
  const api = await import('./messages')
  const { restRequest } = await import('@/api/clients/rest')
  // Requests the page anew on each call, so the second call shows what the back end stored after
  // `putMessageRead`.
  const first = async () => {
    const page = { current: 1, size: 20, userId: user.id, level: 4, shopId: user.shopId }
    const url = '/message/message/page'
    return (await restRequest<{ records: { id: string; userRead: boolean }[] }>({ url, data: page })).data
      .records[0]!
  }
  const { id, userRead } = await first()
  expect(userRead).toBe(false)
  expect(await api.putMessageRead(id)).toMatchObject({ code: 0 })
  expect((await first()).userRead).toBe(true)

  const period = { beginTime: '2020-01-01 00:00:00', endTime: '2100-01-01 00:00:00' }
  // `data` is itself JSON text, so it has to be parsed before `messages` can be checked.
  const { messages } = JSON.parse((await api.getJiguangMessages({ userName: user.id, ...period })).data)
  expect(messages).toContainEqual(expect.objectContaining({ from_id: user.id, msg_type: 'text' }))

  const message = { conversationID: 'GROUP1', name: '城南店' }
  const alert = { userIds: [user.id], alert: '今晚盘点', title: '吴美玲', extras: { message } }
  expect(await api.jpushMessage(alert)).toMatchObject({ code: 0 })
})
