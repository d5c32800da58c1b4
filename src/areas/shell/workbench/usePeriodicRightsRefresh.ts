import { onUnmounted } from 'vue'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { refreshUser } from '../session'

const INTERVAL = 300_000

/** What a user is allowed or forbidden while the app is open holds a few minutes later, whatever page he is on. */
export function usePeriodicRightsRefresh(): void {
  const timer = setInterval(() => void runWithoutErrorMessages(refreshUser), INTERVAL)
  onUnmounted(() => clearInterval(timer))
}
