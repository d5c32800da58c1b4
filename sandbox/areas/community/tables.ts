/*
 * Turns the community samples into the stores that the endpoints read and change. Posts,
 * materials, comments and cards become tables of rows, while likes and follows become sets of
 * users by target. Likes and comments are derived from `store.posts`, which must therefore be
 * available first.
 */
import { createTable } from '../../framework/createTable.ts'
import type { Store } from '../../store.ts'
import { sampleBusinessCards } from './cards.samples.ts'
import { createFollowOrPraiseStore } from './followsAndPraises.ts'
import { sampleMarketingPosts } from './materials.samples.ts'
import { samplePostComments, sampleFollows, samplePosts, samplePraises } from './posts.samples.ts'

export const createPostsTable = (store: Store) => createTable(samplePosts(store))
export const createMaterialsTable = (store: Store) => createTable(sampleMarketingPosts(store))
export const createPostCommentsTable = (store: Store) => createTable(samplePostComments(store))
export const createPraisesTable = (store: Store) => createFollowOrPraiseStore(samplePraises(store))
export const createFollowsTable = (store: Store) => createFollowOrPraiseStore(sampleFollows(store))
export const createBusinessCardsTable = (store: Store) => createTable(sampleBusinessCards(store))
