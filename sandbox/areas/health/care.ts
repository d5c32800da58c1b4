import type { Part } from '../../app.ts'

/** How a shop cares for its customers: their demands, its plans and what was done. */
export const care: Part = () => {}
