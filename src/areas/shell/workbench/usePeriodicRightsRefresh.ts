import { onUnmounted } from 'vue'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { refreshUser } from '../session'

const INTERVAL = 300_000

/** Updates the user's permissions every five minutes, so that changes take effect while the app is open. */
export function usePeriodicRightsRefresh(): void {
  const timer = setInterval(() => void runWithoutErrorMessages(refreshUser), INTERVAL)
  onUnmounted(() => clearInterval(timer))
}
