import { onUnmounted } from 'vue'
import { quietly } from '@/api/requestContext'
import { refreshUser } from '../session'

const INTERVAL = 300_000

/** What a user is allowed or forbidden while the app is open holds a few minutes later, whatever page he is on. */
export function useRights(): void {
  const timer = setInterval(() => void quietly(refreshUser), INTERVAL)
  onUnmounted(() => clearInterval(timer))
}
