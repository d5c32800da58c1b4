import { table } from '../../frame/rows.ts'
import type { Store } from '../../store.ts'
import { completeMessage, sampleMessages } from './messages.samples.ts'

/** What the back end tells its users: whatever asks a shop to act adds one. */
export const messages = (store: Store) => table(sampleMessages(store), completeMessage)
