/*
 * Builds a script client that reads the tenant anew for each call, accepts only code 0 and can
 * show a refusal in a dialog.
 */
import { inform } from '@/platform/dialogs'
import { userInfo } from '@/store/records'
import { getUser } from '@/store/service'
import { createScriptClient } from './client'

/** For appointments made at the counter. */
export const phpRequest = createScriptClient({
  router: '/php/router/rest',
  tenant: () => getUser()?.tenantId,
  thirdSession: () => '1',
  user: userInfo,
  keepsCallersUser: true,
  codes: [0],
  tellRefusal: (word) => void inform(word, { title: '获取失败' }),
})
