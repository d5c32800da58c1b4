import type { Row } from '../../framework/createTable.ts'
import { sampleIdGenerator, pickCyclic, samplePicturePath } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'

export interface BookableService {
  project_id: string
  project: string
}

/** A person, a room or a device that customers can book. */
export interface BookableSubject extends Row {
  /** 1: person, 3: room, 4: device. */
  cate_id: 1 | 3 | 4
  name: string
  avatar: string
  /** Id of the user or the device. Empty for rooms. */
  subject_id: string
  shop_id: string
  /** 1: the shop has to accept each booking, 2: bookings are accepted automatically. */
  need_examine: 1 | 2
  projects: BookableService[]
  position?: object
}

/** Codes of the user types that customers can book, e.g. 3 for clerks. */
const bookableUserTypes = ['2', '3', '7', '8', '9']
const newcomer = 'novice'

export const isBookableUser = (user: User): boolean =>
  bookableUserTypes.includes(user.type) && user.username !== newcomer && !user.closed

/** Returns all services of a shop. Customers can book each of them. */
export const listBookableServices = ({ goods }: Store, shopId: string): BookableService[] =>
  goods.rows
    .filter((one) => one.goodsType === 2 && one.shopId === shopId)
    .map((one) => ({ project_id: one.id, project: one.name }))

/** Creates the record that lets customers book a member of staff. */
export const newBookableSubject = (store: Store, user: User): Omit<BookableSubject, 'id'> => ({
  cate_id: 1,
  name: user.nickName,
  avatar: user.avatar,
  subject_id: user.id,
  shop_id: user.shopId,
  need_examine: 1,
  projects: listBookableServices(store, user.shopId),
})

/** Creates the sample list of people and rooms that customers can book. */
export function sampleBookableSubjects(store: Store): BookableSubject[] {
  const id = sampleIdGenerator('appoint')
  const { shops, users } = store
  const people = users.rows
    .filter(isBookableUser)
    .map((user): BookableSubject => ({ id: id(), ...newBookableSubject(store, user) }))
  const salon = pickCyclic(shops.rows, 1).id
  const room: BookableSubject = {
    id: id(),
    cate_id: 3,
    name: '双人SPA房',
    avatar: samplePicturePath('lotus'),
    subject_id: '',
    shop_id: salon,
    need_examine: 2,
    projects: listBookableServices(store, salon).filter(({ project }) => project.includes('SPA')),
  }
  return [...people, room]
}
