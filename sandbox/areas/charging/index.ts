export { charging } from './charging.ts'
