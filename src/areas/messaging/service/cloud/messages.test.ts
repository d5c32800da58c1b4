/*
 * Checks how data of the cloud chat SDK is translated: message payloads into the app's own
 * content, conversation IDs into recipients, and custom data into the sender's message key. The
 * payload cases are stored by message type in `kinds` and flattened into one test each. The rest
 * covers input that must not be shown or can't be read.
 */
import { expect, test } from 'vitest'
import { toMessageContent, readMessageKey } from './messages'
import type { Kind, Payloads } from './payloads'
import { recipientOf } from './sendMessage'

const web = 'https://files.example.com'
/**
 * A local address that the expected results never contain: where a payload has both, the web
 * address must win.
 */
const own = 'blob:http://localhost/1'

/**
 * Pairs each payload with the expected content. The mapped type ties payloads to their message
 * type, so a sound payload under the picture type wouldn't compile. In the group tips, person 2 is
 * in `memberList` and appears by nickname, while person 3 isn't and appears by ID. Without listed
 * people, the operator is named instead. The unknown operation 99 gets a general text.
 */
const kinds: { [One in keyof Payloads]?: [Payloads[One], object][] } = {
  TIMImageElem: [
    // For a picture that the user has just sent, `url` is a local address. The chat must use the web address in `imageUrl`.
    [
      { imageInfoArray: [{ url: own, imageUrl: `${web}/1.jpg`, width: 30, height: 40 }] },
      { type: 'image', payload: { url: `${web}/1.jpg`, width: 30, height: 40 } },
    ],
    [{ imageInfoArray: [{ url: 'javascript:alert(1)' }] }, { type: 'image', payload: { url: '' } }],
    [{ imageInfoArray: [] }, { type: 'image', payload: { url: '' } }],
  ],
  TIMSoundElem: [
    [
      { remoteAudioUrl: `${web}/1.aac`, second: 2 },
      { type: 'audio', payload: { url: `${web}/1.aac`, second: 2 } },
    ],
  ],
  TIMVideoFileElem: [
    [
      { videoUrl: own, remoteVideoUrl: `${web}/1.mp4`, thumbUrl: `${web}/1.jpg` },
      { type: 'video', payload: { videoUrl: `${web}/1.mp4`, thumbUrl: `${web}/1.jpg` } },
    ],
  ],
  TIMGroupTipElem: [
    [
      {
        operationType: 1,
        operatorID: '1',
        userIDList: ['2', '3'],
        memberList: [{ userID: '2', nick: '小林' }],
      },
      { type: 'tip', payload: { text: '小林、3加入了群聊' } },
    ],
    [
      { operationType: 2, operatorID: '1', operatorInfo: { nick: '老张' }, userIDList: [] },
      { type: 'tip', payload: { text: '老张退出了群聊' } },
    ],
    [
      { operationType: 6, newGroupProfile: { groupName: '早班' } },
      { type: 'tip', payload: { text: '群聊名称改为“早班”' } },
    ],
    [{ operationType: 99 }, { type: 'tip', payload: { text: '群聊有新的变动' } }],
  ],
  TIMGroupSystemNoticeElem: [
    [
      { operationType: 4, groupProfile: { name: '早班', groupID: '1' } },
      { type: 'tip', payload: { text: '您已被移出群聊“早班”' } },
    ],
  ],
}

// `Object.entries` returns the keys as plain strings, so `type` has to be cast back to `Kind`.
test.each(
  Object.entries(kinds).flatMap(([type, cases]) =>
    cases.map(([payload, content]) => ({ type: type as Kind, payload, content })),
  ),
)('converts a cloud chat message of type $type: $payload', ({ type, payload, content }) => {
  expect(toMessageContent({ type, payload, isRevoked: false })).toEqual(content)
})

test("doesn't show the content of chat messages that were recalled or have an unknown type", () => {
  const unsupported = { type: 'custom', payload: { data: '', description: '', extension: '' } }
  expect(toMessageContent({ type: 'TIMFaceElem', payload: { index: 1 }, isRevoked: false })).toEqual(
    unsupported,
  )
  // A known type without a payload must give the same result as an unknown type instead of
  // throwing.
  expect(toMessageContent({ type: 'TIMTextElem', payload: undefined, isRevoked: false })).toEqual(unsupported)
  const revoked = toMessageContent({ type: 'TIMTextElem', payload: { text: '密码是1' }, isRevoked: true })
  // Searches the whole serialized result, so the recalled text can't remain in some other field
  // either.
  expect(JSON.stringify(revoked)).not.toContain('密码')
})

// Only the prefix at the start decides the type and is removed, and only once. IDs may contain the
// same letters: `C2C12C2C` leaves `12C2C`, and `GROUPGROUP7` leaves `GROUP7`.
test.each([
  ['C2C12C2C', { conversationType: 'C2C', to: '12C2C' }],
  ['GROUPGROUP7', { conversationType: 'GROUP', to: 'GROUP7' }],
  ['GROUP@TGS#1C2C', { conversationType: 'GROUP', to: '@TGS#1C2C' }],
])('sends a message in the conversation %s to %o', (conversationID, recipient) => {
  expect(recipientOf(conversationID)).toEqual(recipient)
})

// Custom data can hold anything. A key that isn't a string is ignored, `null` is valid JSON but
// has no properties to read, and plain text makes `JSON.parse` throw. Each must give `undefined`,
// so that the message itself can still be shown.
test.each([
  ['{"key":"a1"}', 'a1'],
  ['{"key":1}', undefined],
  ['null', undefined],
  ['from another app', undefined],
  ['', undefined],
])("reads the sender's message key from the custom data %s", (cloudCustomData, key) => {
  expect(readMessageKey({ cloudCustomData })).toBe(key)
})
