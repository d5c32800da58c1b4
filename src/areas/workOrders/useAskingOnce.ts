import { forPage } from '@/api/ask'
import { Refused } from '@/api/reply'
import { arrives } from '@/components/asking/lostAnswers'
import { isSame } from '@/common/json'
import { loading } from '@/platform/dialogs'

/**
 * Asks a customer for money once. A new request has no state that could tell whether it has reached him after its answer was
 * lost, so `count` says how many he has got; as long as nobody knows, no second one follows.
 */
export function useAskingOnce<Fields extends object>(
  ask: (fields: Fields) => Promise<unknown>,
  count: () => Promise<number>,
) {
  let before: number | undefined
  let asked: Fields | undefined

  return async (fields: Fields): Promise<void> => {
    const done = loading()
    try {
      const now = await forPage(count)
      if (now > (before ??= now)) {
        if (isSame(fields, asked)) return
        throw new Refused('客户已收到修改前的内容，请返回查看')
      }
      asked = fields
      await arrives(
        () => ask(fields),
        async () => (await count()) > now,
      )
    } finally {
      done()
    }
  }
}
