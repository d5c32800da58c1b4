import { forPage } from '@/api/ask'
import { loading } from '@/platform/dialogs'

/** Reads what a tap is about to change or to open. Whoever could leave meanwhile would lose the page below with what follows. */
export async function asItStands<Data>(read: () => Promise<Data>): Promise<Data> {
  const done = loading()
  try {
    return await forPage(read)
  } finally {
    done()
  }
}
