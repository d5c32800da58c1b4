import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleCards } from './cards.samples.ts'
import { sampleMaterials } from './materials.samples.ts'
import { pairs } from './pairs.ts'
import { sampleComments, sampleFollows, samplePosts, samplePraises } from './posts.samples.ts'

export const posts = (store: Store) => table(samplePosts(store))
export const materials = (store: Store) => table(sampleMaterials(store))
export const postComments = (store: Store) => table(sampleComments(store))
/** Of posts and of comments. */
export const praises = (store: Store) => pairs(samplePraises(store))
export const follows = (store: Store) => pairs(sampleFollows(store))
export const businessCards = (store: Store) => table(sampleCards(store))
