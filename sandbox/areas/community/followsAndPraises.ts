export type FollowOrPraise = [by: string, of: string]

/** Who has praised what, or follows whom. */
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
    /** How many have done so. */
    count: (of: string) => pairsByTarget.get(of)?.size ?? 0,
    /** How often somebody has. */
    countBy: (by: string) => [...pairsByTarget.values()].filter((all) => all.has(by)).length,
  }
}
