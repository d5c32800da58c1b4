import { unwrap } from '@/api/reply'
import { runWithoutErrorMessages } from '@/api/requestContext'
import { shopInfoGet } from '@/api/shopInfo'
import { config, isAppOf } from '@/config'
import { log } from '@/platform/log'
import { getUser } from '@/store/service'
import type { Messenger } from './messenger'

/**
 * Returns the name and picture that other people see in chats. If the app belongs to the vehicle rental tenant (`leaseTenantId`),
 * these are the shop's name and picture.
 */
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

/** Sends the user's profile to the chat service. Errors are only logged, because the chats also work without a profile. */
export async function syncUserInfo(service: Messenger): Promise<void> {
  try {
    await service.updateMyProfile(await buildOwnMessagingProfile())
  } catch (error) {
    log('messages', 'profile not sent', (error as Error).message)
  }
}
