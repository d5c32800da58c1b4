/*
 * Feeds raw chat payloads to parseMessageCard and compares the whole card that comes back. In the
 * first table, data names a card type and extension holds the JSON content. In the second table,
 * data itself is the JSON of a call, and the call events are told apart by their expected text.
 * The last test changes nothing but the conversation. All of them go through cardFor, which fills
 * in the description and, unless told otherwise, a chat between two people.
 */
import { describe, expect, test } from 'vitest'
import { parseMessageCard } from './card'
import type { MessageCard } from './card'

/**
 * The cast to never lets rows pass values that the payload type forbids, such as undefined data or
 * a null extension. The fixed description comes back as the title in the evaluation rows. The
 * default conversation starts with "C2C" because calls are refused elsewhere.
 */
const cardFor = (data: unknown, extension: unknown = '', conversationID = 'C2C7') =>
  parseMessageCard({ conversationID, payload: { data, description: '对本次服务评价', extension } as never })

const json = JSON.stringify

// The first order is written as raw JSON because its orderId is above 2^53: as a JavaScript
// number, 1465120394857263104 would turn into the text 1465120394857263000. The "constructor" row
// makes sure that names which every object inherits don't count as card types.
test.each<[string, unknown, unknown, MessageCard]>([
  [
    'an order with long numbers',
    'order',
    '{"orderNo":"2026122210364588","orderId":1465120394857263104,"orderTime":"2026-12-22","goods":[{"picUrl":"https://a.cn/1.png","title":"苹果","spec":"5kg","price":39.9,"quantity":2}]}',
    {
      kind: 'order',
      orderNo: '2026122210364588',
      orderId: '1465120394857263104',
      orderTime: '2026-12-22',
      goods: [{ picUrl: 'https://a.cn/1.png', title: '苹果', spec: '5kg', price: '39.9', quantity: '2' }],
    },
  ],
  [
    'an order with invalid fields',
    'order',
    json({ orderNo: null, orderId: {}, goods: [null, { picUrl: 'javascript:alert(1)', quantity: 0 }] }),
    {
      kind: 'order',
      ...{ orderNo: '', orderId: '', orderTime: '' },
      goods: Array(2).fill({ picUrl: undefined, title: '', spec: '', price: '', quantity: '' }),
    },
  ],
  [
    'an order with an invalid list of goods',
    'order',
    json({ orderId: 5, goods: 'apple' }),
    { kind: 'order', orderNo: '', orderId: '5', orderTime: '', goods: [] },
  ],
  [
    'goods without a picture or a price',
    'goods',
    json({ title: '<b>苹果</b>', goods_id: '8' }),
    { kind: 'goods', title: '<b>苹果</b>', imageUrl: undefined, price: '0', goods_id: '8' },
  ],
  [
    'goods with a picture on the sender’s phone',
    'goods',
    json({ imageUrl: 'blob:https://a.cn/1' }),
    { kind: 'goods', title: '', imageUrl: undefined, price: '0', goods_id: '' },
  ],
  [
    'a consultation',
    'consultion',
    json({ title: '您想咨询', item: [{ key: '发货时间' }, { key: '退款' }], description: '请选择' }),
    { kind: 'consultation', title: '您想咨询', items: ['发货时间', '退款'], description: '请选择' },
  ],
  [
    'an empty consultation',
    'consultion',
    '{}',
    { kind: 'consultation', title: '', items: [], description: '' },
  ],
  [
    'an evaluation',
    'evaluation',
    json({ score: '4', comment: '很快' }),
    { kind: 'evaluation', title: '对本次服务评价', score: 4, comment: '很快' },
  ],
  [
    'an evaluation with too many stars',
    'evaluation',
    json({ score: 1e9 }),
    { kind: 'evaluation', title: '对本次服务评价', score: 5, comment: '' },
  ],
  ['a new group', 'group_create', '{吴美玲}创建了群聊', { kind: 'groupCreated', text: '{吴美玲}创建了群聊' }],
  ['broken JSON', 'order', '{"orderNo":', { kind: 'unsupported' }],
  ['missing JSON', 'goods', null, { kind: 'unsupported' }],
  ['null as JSON', 'goods', 'null', { kind: 'unsupported' }],
  ['a list instead of an object', 'evaluation', '[]', { kind: 'unsupported' }],
  ['an unknown card type', 'constructor', '{}', { kind: 'unsupported' }],
  ['a missing card type', undefined, undefined, { kind: 'unsupported' }],
  ['an unknown business id', json({ businessID: 2, actionType: 1 }), '', { kind: 'unsupported' }],
])('parses the card of a chat message: %s', (_, data, extension, card) => {
  // toEqual treats an undefined property like a missing one, so the rows with an undefined
  // imageUrl don't prove that the key exists.
  expect(cardFor(data, extension)).toEqual(card)
})

describe('calls in a chat', () => {
  // The inner data of a call is JSON text of its own, so it's encoded here and once more together
  // with the whole signal.
  const cmd = (name: string) => ({ data: json({ data: { cmd: name } }) })
  const ended = (call_end: unknown) => ({ data: json({ call_end }) })

  // Some rows depend on precedence: a groupID wins over a call_end of 0, while an empty groupID
  // still gives the duration. A call_end of null or -1 is no duration, so the text falls back to
  // the start of a call.
  test.each<[object, string]>([
    [{ actionType: 1, ...ended(65) }, '通话时长：00:01:05'],
    [{ actionType: 1, ...ended(0) }, '通话时长：00:00:00'],
    [{ actionType: '1', ...ended('65') }, '通话时长：00:01:05'],
    [{ actionType: 1, ...ended(0), groupID: 'g' }, '结束群聊'],
    [{ actionType: 1, ...ended(5), groupID: '' }, '通话时长：00:00:05'],
    [{ actionType: 1, ...ended(null) }, '发起通话'],
    [{ actionType: 1, ...ended(-1) }, '发起通话'],
    [{ actionType: 1, ...cmd('switchToAudio') }, '切换语音通话'],
    [{ actionType: 1, ...cmd('switchToVideo') }, '切换视频通话'],
    [{ actionType: 1, ...cmd('videoCall') }, '发起通话'],
    [{ actionType: 1, data: '{' }, '发起通话'],
    [{ actionType: 2 }, '取消通话'],
    [{ actionType: 3 }, '已接听'],
    [{ actionType: 3, ...cmd('switchToAudio') }, '切换语音通话'],
    [{ actionType: 4 }, '拒绝通话'],
    [{ actionType: 5 }, '无应答'],
    [{ actionType: 5, ...cmd('switchToVideo') }, '切换视频通话'],
    [{ actionType: 6 }, ''],
  ])('shows the call event %j as a text in the chat', (signal, text) => {
    // The businessID of 1 marks the JSON as a call. Extension stays empty, since a call is read
    // from data alone.
    expect(cardFor(json({ businessID: 1, ...signal }))).toEqual({ kind: 'call', text })
  })

  test('shows "call cancelled" in a chat, but not among the system notices', () => {
    const signal = json({ businessID: 1, actionType: 2 })
    expect(cardFor(signal, '', 'GROUP7')).toEqual({ kind: 'call', text: '取消通话' })
    // The same signal is refused here because the conversation id starts with neither "C2C" nor
    // "GROUP".
    expect(cardFor(signal, '', '@TIM#SYSTEM')).toEqual({ kind: 'unsupported' })
  })
})
