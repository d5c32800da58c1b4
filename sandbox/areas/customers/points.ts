import type { Store } from '../../store.ts'

interface PointsOwner {
  userId: string
  shopId: string
}

/** A customer gets points from a shop, or below zero gives them back. */
export function addPoints(
  { customers, pointsChanges }: Store,
  { userId, shopId }: PointsOwner,
  points: number,
): void {
  if (!points) return
  customers.change({ id: userId, pointsCurrent: customers.get(userId).pointsCurrent + points })
  pointsChanges.add({ userId, shopId, points })
}
