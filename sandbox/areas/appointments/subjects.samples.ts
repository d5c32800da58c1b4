import type { Row } from '../../framework/createTable.ts'
import { sampleIdGenerator, pickCyclic, samplePicturePath } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { User } from '../shared/session.ts'

/** A service that can be booked. */
export interface BookableService {
  project_id: string
  project: string
}

/** By what customers book: somebody of the staff, a place or a device. */
export interface BookableSubject extends Row {
  /** 1 a person, 3 a place, 4 a device. */
  cate_id: 1 | 3 | 4
  name: string
  avatar: string
  /** The user or the device, if it is one. */
  subject_id: string
  shop_id: string
  /** 1: the shop accepts each booking first, 2: it stands at once. */
  need_examine: 1 | 2
  projects: BookableService[]
  position?: object
}

/** The kinds of users that customers book, once the shop has made them bookable. */
const bookableUserTypes = ['2', '3', '7', '8', '9']
const newcomer = 'novice'

export const isBookableUser = (user: User): boolean =>
  bookableUserTypes.includes(user.type) && user.username !== newcomer && !user.closed

/** All that customers can book of a shop. */
export const listBookableServices = ({ goods }: Store, shopId: string): BookableService[] =>
  goods.rows
    .filter((one) => one.goodsType === 2 && one.shopId === shopId)
    .map((one) => ({ project_id: one.id, project: one.name }))

/** A user as customers book him. */
export const newBookableSubject = (store: Store, user: User): Omit<BookableSubject, 'id'> => ({
  cate_id: 1,
  name: user.nickName,
  avatar: user.avatar,
  subject_id: user.id,
  shop_id: user.shopId,
  need_examine: 1,
  projects: listBookableServices(store, user.shopId),
})

/** Everybody who can be booked, and the salon's room. */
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
