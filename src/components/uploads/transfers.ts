import { shallowRef } from 'vue'
import type { Ref } from 'vue'
import type { LocalFile } from '@/platform/http'

export type SendFile = (
  file: LocalFile,
  options: { onProgress: (percent: number) => void; signal: AbortSignal },
) => Promise<string>

/** An upload. It can have ended while its form was closed. */
export interface Transfer {
  link: Promise<string>
  percent: Readonly<Ref<number>>
  cancel: () => void
}

/**
 * Uploads of forms that the user can leave and continue later. They continue while the form is closed, and stay here until the
 * reopened form has received the result. The key identifies the file, see `useUnsentFiles`.
 */
const transfers = new Map<string, Transfer>()

/** Starts an upload. With a `key`, the upload can be found again after the form was closed. */
export function startTransfer(file: LocalFile, send: SendFile, key?: string): Transfer {
  const percent = shallowRef(0)
  const stop = new AbortController()
  const link = send(file, { onProgress: (now) => (percent.value = now), signal: stop.signal })
  const transfer = { link, percent, cancel: () => stop.abort() }
  if (key) transfers.set(key, transfer)
  return transfer
}

export const findTransfer = (key: string): Transfer | undefined => transfers.get(key)

/** Removes an upload after the form has received its result. */
export function forgetTransfer(key: string, transfer: Transfer): void {
  // Identical files have the same key, so the entry can belong to a later upload.
  if (transfers.get(key) === transfer) transfers.delete(key)
}

/** Cancels the uploads of a closed form. `folder` is the folder with the form's unsent files. */
export function cancelTransfers(folder: string): void {
  for (const [key, { cancel }] of transfers) {
    if (!key.startsWith(`${folder}/`)) continue
    cancel()
    transfers.delete(key)
  }
}
