export { businessCardEndpoints } from './cards.ts'
export { postCommentEndpoints } from './discussion.ts'
export { communityUserEndpoints } from './people.ts'
export { postEndpoints } from './posts.ts'
