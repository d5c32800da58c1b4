import { accounts } from '../sandbox/accounts.ts'
import { defaultSettings } from '../sandbox/settings.ts'
import { encryption } from '../src/common/encryption'
import { queryText } from '../src/common/query'

/** Signs in with a sample account. Returns the entries of the phone's storage after the sign-in. */
export async function createLoginStorage(
  app: string,
  username: string,
  cookie = '',
): Promise<Record<string, string>> {
  const { clientCredential, securityKey, tenant_id } = defaultSettings() as Record<string, string>
  const { password, type } = accounts.find((account) => account.username === username)!
  const ask = async (method: string, path: string, authorization = `Basic ${clientCredential}`) => {
    const headers = { cookie, authorization, tenant_id: tenant_id!, 'tenant-id': tenant_id! }
    const answer = await fetch(app + path, { method, headers })
    return JSON.parse((await answer.text()).replace(/:\s*(\d{16,})/g, ':"$1"'))
  }
  const form = encryption({ data: { username, password }, key: securityKey!, param: ['password'] })
  const token = await ask('POST', `/auth/oauth/token?${queryText({ ...form, grant_type: 'password' })}`)
  const { data } = await ask('GET', '/upms/user/info', `Bearer ${token.access_token}`)
  const subject = queryText({
    method: 'appoint.getAppointInfoBySubjectId',
    tenant_id,
    subject_id: data.sysUser.id,
  })
  const { data: appointInfo } = await ask(
    'GET',
    `/php/router/admin?${subject}`,
    `Bearer ${token.access_token}`,
  )
  // Some tests set the clock a day ahead. So the stored expiry is 30 days away, although the token really expires earlier.
  // Otherwise, the app would renew the token during these tests, and the next test could be signed out.
  const expires_in = Date.now() + 30 * 86_400_000
  return {
    CLOUD_ACCESS_TOKEN: token.access_token,
    CLOUD_REFRESH_TOKEN: token.refresh_token,
    CLOUD_EXPIRES_IN: String(expires_in),
    CLOUD_USER_ACCESS_TOKEN: JSON.stringify({ ...token, expires_in }),
    CLOUD_USER_KEY: JSON.stringify(data.sysUser),
    shopId: JSON.stringify(type === '1' ? null : { id: data.sysUser.shopId }),
    appointInfo: JSON.stringify(appointInfo),
    user_info: JSON.stringify(data.sysUser.userId && { id: data.sysUser.userId }),
  }
}
