import { onUnmounted } from 'vue'
import { runQuietly } from '@/api/requestContext'
import { refreshUser } from '../session'

const INTERVAL = 300_000

/** What a user is allowed or forbidden while the app is open holds a few minutes later, whatever page he is on. */
export function useRightsRefresh(): void {
  const timer = setInterval(() => void runQuietly(refreshUser), INTERVAL)
  onUnmounted(() => clearInterval(timer))
}
