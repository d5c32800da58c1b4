export { cardUses } from './cardUses.ts'
export { cards } from './cards.ts'
export { payments } from './payments.ts'
export { sales } from './sales.ts'
