import { unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { shopInfoGet } from '@/api/shopInfo'
import { config, isAppOf } from '@/config'
import { log } from '@/platform/log'
import { getUser } from '@/store/service'
import type { Messenger } from './messenger'

/** Whom others see: the user, and where vehicles are let his shop. */
export async function buildOwnMessagingProfile(): Promise<{
  nick: string
  avatar: string
  location?: string
}> {
  const { nickName, username = '', avatar, shopId } = getUser() ?? {}
  if (!isAppOf('leaseTenantId')) return { nick: nickName || username, avatar: avatar ?? '' }
  const shop = shopId ? await unwrap(runWithoutErrorMessages(() => shopInfoGet(shopId))) : undefined
  return { nick: shop?.name ?? '', avatar: shop?.imgUrl || config.logoUrl, location: shopId ?? '' }
}

/** Tells the messaging service who the user is. Nobody waits for it, and the chats do without. */
export async function syncUserInfo(service: Messenger): Promise<void> {
  try {
    await service.updateMyProfile(await buildOwnMessagingProfile())
  } catch (error) {
    log('messages', 'profile not sent', (error as Error).message)
  }
}
