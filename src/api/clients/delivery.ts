import { config } from '@/config'
import { send } from '@/platform/http'
import { legacyUser } from '@/store/records'
import { getUser } from '@/store/service'
import { currentShopIdIfAny } from '../chosenShop'
import { withIdentity } from '../messagingIdentity'
import { replyIn } from '../reply'
import type { ScriptReply } from '../reply'
import { createClient } from './createClient'
import type { Waiting } from './createClient'
import type { Fields } from './signature'
import { checkLegacyLogin, form, getStoreId, signed, timestamp } from './signed'

const client = createClient<Waiting & { method: string; fields: Fields }>({
  async send({ method, fields }) {
    const shop_id = currentShopIdIfAny()
    return withIdentity(({ userID, userSig }) =>
      send({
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
      }),
    )
  },
  judge: (answer) => checkLegacyLogin(replyIn(answer)),
})

/** The delivery service, for the shop that is worked in, if any. It knows no dashboard, and its callers by their messaging identity. */
export const deliveryRequest = <Data>(method: string, fields: Fields = {}, { writes = true } = {}) =>
  client<ScriptReply<Data>>({ writes, method, fields })
