export { cards } from './cards.ts'
export { discussion } from './discussion.ts'
export { people } from './people.ts'
export { posts } from './posts.ts'
