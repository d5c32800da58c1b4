export type FollowOrPraise = [by: string, of: string]

/** Creates a store of follows between users, or of likes of posts and comments. */
export function createFollowOrPraiseStore(samples: readonly FollowOrPraise[]) {
  const pairsByTarget = new Map<string, Set<string>>()
  const set = (by: string, of: string, on: boolean) => {
    const all = pairsByTarget.get(of) ?? new Set()
    if (on) all.add(by)
    else all.delete(by)
    pairsByTarget.set(of, all)
  }
  for (const [by, of] of samples) set(by, of, true)
  return {
    set,
    has: (by: string | undefined, of: string) => Number(Boolean(by && pairsByTarget.get(of)?.has(by))),
    /** Number of users who follow or like the target. */
    count: (of: string) => pairsByTarget.get(of)?.size ?? 0,
    /** Number of targets that a user follows or likes. */
    countBy: (by: string) => [...pairsByTarget.values()].filter((all) => all.has(by)).length,
  }
}
