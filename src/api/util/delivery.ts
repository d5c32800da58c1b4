/*
 * Sends a signed form to the delivery service and hands back its reply. The messaging identity is
 * fetched first, because its signature becomes the `user_token` field and its id the
 * `Authorization` header.
 */
import { config } from '@/config'
import { send } from '@/platform/http'
import { legacyUser } from '@/store/records'
import { getUser } from '@/store/service'
import { messagingIdentity } from '../messagingIdentity'
import { ask } from '../ask'
import { currentShopId } from '../chosenShop'
import { replyIn } from '../reply'
import type { ScriptReply } from '../reply'
import type { Fields } from '../signature'
import { checkLegacyLogin, form, getStoreId, signed, timestamp } from './signed'

/**
 * Calls a method of the delivery service for the shop that is worked in; it knows no dashboard, and its callers by their
 * messaging identity.
 */
export async function request_PHP<Data>(
  method: string,
  fields: Fields = {},
  { writes = true } = {},
): Promise<ScriptReply<Data>> {
  // Read before the wait for the identity, so choosing another shop meanwhile does not redirect
  // the call.
  const shop_id = currentShopId()
  const answer = await ask({ writes, showLoading: true }, async () => {
    const { userID, userSig } = await messagingIdentity()
    // In the data, `fields` can replace `method`, but not the tenant, shop, token or time, which
    // follow it.
    return send<ScriptReply<Data>>({
      url: `${config.basePath}/ship/router/rest`,
      topic: method,
      method: 'POST',
      data: signed({
        method,
        ...fields,
        tenant_id: getStoreId(),
        shop_id,
        user_token: userSig,
        timestamp: timestamp(),
      }),
      headers: {
        'Content-Type': form,
        'Tenant-Id': getStoreId(),
        'client-type': '1',
        'third-session': fields.mast_id ? getUser()?.id : '1',
        Authorization: userID,
        ...legacyUser().user_token_list,
      },
    })
  })
  // Status -10086 also removes the stored legacy user; the reply is still returned.
  return checkLegacyLogin(replyIn(answer))
}
