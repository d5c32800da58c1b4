import { shallowReactive } from 'vue'
import type { ReplyEnvelope } from '@/api/reply'
import { Failure } from '@/platform/failure'

export interface Loaded<Data> {
  data?: Data
  /** Why there is nothing to see; empty while it is on its way. */
  failure: string
  /** Asks again. Until the newest answer comes, and after a refusal, what was there stays. */
  load(): Promise<void>
  /** Corrects what is shown after an action. */
  change(fields: Partial<Data>): void
}

/** The one record that a page is about. */
export function useRecord<Data extends object>(
  ask: () => Promise<ReplyEnvelope<Data | null>>,
): Readonly<Loaded<Data>> {
  const loaded = shallowReactive<Loaded<Data>>({ failure: '', load, change })
  let newest = 0

  async function load() {
    loaded.failure = ''
    const mine = ++newest
    let said: string | null | undefined
    try {
      const { data, msg } = await ask()
      if (mine !== newest) return
      if (data) return void (loaded.data = data)
      said = msg
    } catch (error) {
      if (!(error instanceof Failure)) throw error
    }
    if (mine === newest) loaded.failure = said || '加载失败，请检查手机网络或重新加载'
  }

  function change(fields: Partial<Data>) {
    if (loaded.data) loaded.data = { ...loaded.data, ...fields }
  }

  void load()
  return loaded
}
