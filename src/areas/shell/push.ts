import { config } from '@/config'
import { playSound } from '@/platform/audio'
import { log } from '@/platform/log'
import { startPushService } from '@/platform/push'
import type { Notice, PushService } from '@/platform/push'
import { open } from '@/platform/router'
import { storeValue } from '@/platform/storage'
import { vibrate } from '@/platform/vibration'
import { getUserSetting } from '@/store/service'
import type { SysUser } from '@/store/service'

/** The push service. It is started only once, on first use. */
let pushServicePromise: Promise<PushService | undefined> | undefined

const getPushService = () =>
  (pushServicePromise ??= startPushService({
    notice: onNotice,
    connected: onRegistered,
    alias: onAliasReply,
  }))

/** The user who receives notices on this phone. `told`: whether the push service already knows the user. */
const alias = { userId: '', told: false }

/** Starts the push service, restarts it if it was stopped, and registers the user for notices. */
export async function initPush(userId: string): Promise<void> {
  const push = await getPushService()
  if (!push) return
  await restartPush(push)
  await setAlias(userId)
}

/** Registers the user for notices, but doesn't restart a stopped push service. */
export const setPushAlias = ({ id }: SysUser): Promise<void> => setAlias(id)

async function setAlias(userId: string): Promise<void> {
  if (userId !== alias.userId) Object.assign(alias, { userId, told: false })
  try {
    const push = await getPushService()
    if (!push || alias.told) return
    alias.told = true
    await push.setAlias(alias.userId)
  } catch (error) {
    log('push', 'alias not set', (error as Error).message)
  }
}

/** Stops notices for the user after signing out. Otherwise, texts of new notices would still appear on the locked phone. */
export async function removePushAlias(): Promise<void> {
  alias.userId = ''
  try {
    await (await getPushService())?.removeAlias()
  } catch (error) {
    log('push', 'alias not removed', (error as Error).message)
  }
}

/**
 * Called when the push service has accepted or refused the user as receiver of notices. The service refuses without a connection,
 * e.g. at the very first start. In this case, the app registers the user again later.
 */
function onAliasReply({ code }: { code: number }): void {
  if (code === 0) return
  log('push', 'alias refused', code)
  alias.told = false
}

function onRegistered({ id }: { id: string }): void {
  if (id) storeValue('register_id', id)
  if (alias.userId) void setAlias(alias.userId)
}

/** Restarts a stopped push service, with up to four attempts. */
async function restartPush(push: PushService, attempt = 0): Promise<void> {
  if (!(await push.isStopped())) return
  await push.resume()
  if ((await push.isStopped()) && attempt < 3) await restartPush(push, attempt + 1)
}

function onNotice({ opened, title, content, extras }: Notice): void {
  if (!config.openJG) return
  const sound = noticeSoundAddress(extras)
  if (sound && getUserSetting().noticeSound) playTipVoice(sound)
  if (opened) open('timPackage/pages/TUI-Conversation/conversation/conversation', {}, { title, content })
}

function noticeSoundAddress(extras = ''): string | undefined {
  try {
    return (JSON.parse(extras) as { mp3_url?: string } | null)?.mp3_url
  } catch {
    return undefined
  }
}

function playTipVoice(address: string): void {
  playSound(address)
  void vibrate()
}
