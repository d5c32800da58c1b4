import type { Store } from '../../store.ts'

interface PointsOwner {
  userId: string
  shopId: string
}

/** Adds points to a customer's account, or takes them away if the number is negative. */
export function addPoints(
  { customers, pointsChanges }: Store,
  { userId, shopId }: PointsOwner,
  points: number,
): void {
  if (!points) return
  customers.change({ id: userId, pointsCurrent: customers.get(userId).pointsCurrent + points })
  pointsChanges.add({ userId, shopId, points })
}
