import { createOffice } from './office.ts'

export const office = createOffice
