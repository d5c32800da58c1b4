/*
 * Checks `hasReachedStage` for worker 7 and the stage 'confirmed': both the worker and the stage
 * must match.
 */
import { expect, test } from 'vitest'
import { hasReachedStage } from './workOrderDetail'

/**
 * Higher than 51, yet no progress: the stage is looked up in a list, not compared by size.
 */
const CANCELLED = 90

test.each<[string, string | undefined, number, boolean]>([
  ['confirmed by the worker', '7', 51, true],
  ['not confirmed yet', '7', 32, false],
  ['assigned to a colleague', '8', 51, false],
  ['cancelled', '7', CANCELLED, false],
  ['without a worker', undefined, 35, false],
])('checks whether the worker has confirmed the work order: %s', (_, worker, status, isConfirmed) => {
  const order = { info: { status }, worker: { id: worker } }
  expect(hasReachedStage(order, { worker_id: '7', stage: 'confirmed' })).toBe(isConfirmed)
})
