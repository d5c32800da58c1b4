import { createApplicationQueue } from './office.ts'

export const office = createApplicationQueue
