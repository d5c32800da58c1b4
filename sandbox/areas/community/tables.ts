import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleBusinessCards } from './cards.samples.ts'
import { sampleMarketingPosts } from './materials.samples.ts'
import { createPairStore } from './pairs.ts'
import { sampleComments, sampleFollows, samplePosts, samplePraises } from './posts.samples.ts'

export const posts = (store: Store) => createTable(samplePosts(store))
export const materials = (store: Store) => createTable(sampleMarketingPosts(store))
export const postComments = (store: Store) => createTable(sampleComments(store))
/** Of posts and of comments. */
export const praises = (store: Store) => createPairStore(samplePraises(store))
export const follows = (store: Store) => createPairStore(sampleFollows(store))
export const businessCards = (store: Store) => createTable(sampleBusinessCards(store))
