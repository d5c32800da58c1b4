import { config } from '@/config'
import { confirm, loading, toast } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { send } from '@/platform/http'
import { removeUser } from '@/store/service'
import { isForeign, numbered, Refused } from './reply'
import type { ReplyEnvelope } from './reply'

interface Call {
  url: string
  method?: string
  data?: object
  showLoading?: boolean
  /** Its caller tells the user what has failed. */
  quiet?: boolean
  timeout?: number
}

/** The road to the REST back end for whoever has not signed in: the app names itself, and its tenant. */
export async function requestNotValidate<Result = ReplyEnvelope>(call: Call): Promise<Result> {
  const { url, method, data, showLoading, quiet, timeout } = call
  const done = showLoading ? loading() : undefined
  const answer = await send<Result>({
    url: config.basePath + url,
    method,
    data,
    timeout,
    headers: {
      isToken: false,
      Authorization: `Basic ${config.clientCredential}`,
      'Accept-Language': 'zh-CN,zh;q=0.9,en;q=0.8',
      'client-type': 'tenant-app',
      tenant_id: config.tenant_id,
      'tenant-id': config.tenant_id,
      // A phone that signs in by code gets an account with it.
      auto_register: url.includes('phone/token') ? 1 : undefined,
    },
  })
    .catch((failure: Failure) => {
      if (!quiet) void confirm('当前无网络，请刷新重试或者检查网络链接')
      throw failure
    })
    .finally(done)
  if (answer.statusCode === 200 && !isForeign(answer)) return numbered(answer.data)
  const msg = (answer.data as ReplyEnvelope | null)?.msg ?? ''
  if (!quiet) tell(answer.statusCode, msg)
  throw new Refused(msg, answer.data, answer.statusCode)
}

function tell(statusCode: number, msg: string): void {
  if (statusCode === 401 || statusCode === 426) {
    removeUser()
    toast(msg)
  } else void confirm((statusCode !== 404 && msg) || '加载失败，请检查手机网络或重新加载')
}
