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

/** One start per run of the app, whoever asks for it first. */
let pushServicePromise: Promise<PushService | undefined> | undefined

const getPushService = () =>
  (pushServicePromise ??= startPushService({
    notice: onNotice,
    connected: onRegistered,
    alias: onAliasReply,
  }))

/** The user whose notices come to this phone, and whether the service has been told. */
const alias = { userId: '', told: false }

/** Lets notices for the user reach this phone, and the app answer them. */
export async function initPush(userId: string): Promise<void> {
  const push = await getPushService()
  if (!push) return
  await restartPush(push)
  await setAlias(userId)
}

/** The same where the app does not answer them. */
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

/** Whoever has signed out gets no more notices here: their texts show on the locked phone. */
export async function removePushAlias(): Promise<void> {
  alias.userId = ''
  try {
    await (await getPushService())?.removeAlias()
  } catch (error) {
    log('push', 'alias not removed', (error as Error).message)
  }
}

/** The service refuses an alias as long as it is out of reach, as it is at the very first start. */
function onAliasReply({ code }: { code: number }): void {
  if (code === 0) return
  log('push', 'alias refused', code)
  alias.told = false
}

function onRegistered({ id }: { id: string }): void {
  if (id) storeValue('register_id', id)
  if (alias.userId) void setAlias(alias.userId)
}

/** Wakes a stopped service, in four attempts at most. */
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
