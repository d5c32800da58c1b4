export { agents } from './agents.ts'
export { customers } from './customers.ts'
export { memberLevels } from './levels.ts'
export { portraits } from './portraits.ts'
