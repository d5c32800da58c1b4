import { confirm } from '@/platform/dialogs'
import { withLatest } from './loadBeforeAction'

/**
 * Asks a question about the latest values of a listed record, e.g. the balance of a card that the user wants to cancel. If the values
 * change while the question is open, the user is asked again. Returns whether the user has agreed.
 */
export async function confirmUnchanged<Data extends object>(
  listedRecord: Data,
  load: () => Promise<Partial<Data> | null | undefined>,
  toQuestion: (latest: Data) => string,
  ...buttons: [confirmText: string, texts?: Parameters<typeof confirm>[2]]
): Promise<boolean> {
  let latest = listedRecord
  let confirmed = ''
  for (;;) {
    latest = await withLatest(latest, load)
    const question = toQuestion(latest)
    if (question === confirmed) return true
    if (!(await confirm(question, ...buttons))) return false
    confirmed = question
  }
}
