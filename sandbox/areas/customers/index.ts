export { agents } from './agents.ts'
export { customers } from './customers.ts'
