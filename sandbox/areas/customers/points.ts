import type { Store } from '../../store.ts'

interface Earner {
  userId: string
  shopId: string
}

/** A customer gets points from a shop, or below zero gives them back. */
export function movePoints(
  { customers, pointsChanges }: Store,
  { userId, shopId }: Earner,
  points: number,
): void {
  if (!points) return
  customers.change({ id: userId, pointsCurrent: customers.get(userId).pointsCurrent + points })
  pointsChanges.add({ userId, shopId, points })
}
