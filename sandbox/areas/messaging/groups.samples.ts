/*
 * Creates one large group in the chat service, with a greeting that everyone has read. Neighbours
 * exist only as chat profiles, so these are set before the room is created.
 */
import { samplePicturePath } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { ChatService } from './chatService.ts'

const neighbourhood = 'neighbourhood'

const DAY = 24 * 60 * 60

/** Adds a sample group of 150 people: staff, customers, and neighbours without a customer record. */
export function addSampleGroups(rooms: ChatService, { users, customers }: Store): ChatService {
  // Takes two of every three employees, so some remain outside the group.
  const staff = users.rows.filter((_, n) => n % 3 < 2).map(({ id }) => id)
  const known = [...staff, ...customers.rows.map(({ id }) => id)]
  // Fills up to 150 members. With more than 150 known people, no neighbours are added.
  const neighbours = Array.from({ length: 150 - known.length }, (_, n) => {
    const userID = `neighbour-${n + 1}`
    const avatar = n % 4 ? samplePicturePath(`face-${(n % 6) + 1}`) : ''
    rooms.profiles.set(userID, { userID, nick: `邻居${n + 1}号`, avatar, gender: '' })
    return userID
  })
  const room = rooms.createRoom([...known, ...neighbours], {
    groupID: neighbourhood,
    name: '城南邻里福利群',
    notification: '每周五上午十点上新，群内下单当天自提。请勿发布广告。',
  })
  const hello = { type: 'text', payload: { text: '欢迎大家，有问题随时在群里说。' } }
  rooms.sendMessage(staff[0]!, `GROUP${neighbourhood}`, 'hello', hello, Date.now() / 1000 - 2 * DAY)
  // Must follow the greeting, which is the one message counted as seen.
  for (const view of room.members.values()) view.seen = 1
  return rooms
}
