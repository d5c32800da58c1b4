import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { sampleWorkers } from './workers.samples.ts'

export const workers = (store: Store) => table(sampleWorkers(store))
