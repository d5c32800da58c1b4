import { onUnmounted } from 'vue'
import { getUser } from '@/store/service'
import { reportHeartbeat } from '../api/ownAccount'

const INTERVAL = 300_000

/** Tells the back end now and every five minutes that the user is online. */
export function useHeartbeat(): void {
  function beat() {
    const user = getUser()
    if (user) void reportHeartbeat(user.id)
  }
  beat()
  const timer = setInterval(beat, INTERVAL)
  onUnmounted(() => clearInterval(timer))
}
