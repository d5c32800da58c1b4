import { config } from '@/config'
import { sendHttpRequest } from '@/platform/http'
import { storedLegacyLogin } from '@/store/records'
import { getUser } from '@/store/service'
import { requireSingleShopIdIfAny } from '../chosenShop'
import { sendWithMessagingIdentity } from '../messagingIdentity'
import { readReply } from '../reply'
import type { ScriptReply } from '../reply'
import { createClient } from './createClient'
import type { RequestFeedback } from './createClient'
import type { Fields } from './signature'
import {
  removeLegacyLoginIfEnded,
  formContentType,
  getStoreId,
  withSignature,
  currentSecondInMilliseconds,
} from './signed'

const client = createClient<RequestFeedback & { method: string; fields: Fields }>({
  async send({ method, fields }) {
    const shop_id = requireSingleShopIdIfAny()
    return sendWithMessagingIdentity(({ userID, userSig }) =>
      sendHttpRequest({
        url: `${config.basePath}/ship/router/rest`,
        topic: method,
        method: 'POST',
        data: withSignature({
          method,
          ...fields,
          tenant_id: getStoreId(),
          shop_id,
          user_token: userSig,
          timestamp: currentSecondInMilliseconds(),
        }),
        headers: {
          'Content-Type': formContentType,
          'Tenant-Id': getStoreId(),
          'client-type': '1',
          'third-session': fields.mast_id ? getUser()?.id : '1',
          Authorization: userID,
          ...storedLegacyLogin().user_token_list,
        },
      }),
    )
  },
  parse: (answer) => removeLegacyLoginIfEnded(readReply(answer)),
})

/**
 * Sends a request to the delivery service, with the id of the selected shop. Throws on a dashboard of several shops, which this
 * service doesn't accept.
 */
export const deliveryRequest = <Data>(
  method: string,
  fields: Fields = {},
  { writes = true } = {},
): Promise<ScriptReply<Data>> => client<ScriptReply<Data>>({ writes, method, fields })
