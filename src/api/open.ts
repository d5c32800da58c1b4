import { config } from '@/config'
import { inform, toast } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { send } from '@/platform/http'
import { currentLogin, removeUser } from '@/store/service'
import { isForPage, isQuiet, stillHere, waiting } from './ask'
import { replyIn, told, wordIn } from './reply'
import type { Refused, ReplyEnvelope } from './reply'

interface Call {
  url: string
  method?: string
  data?: object
  showLoading?: boolean
  loadingText?: string
  /** Its caller tells the user what has failed. */
  quiet?: boolean
  timeout?: number
}

/** The road to the REST back end for whoever has not signed in: the app names itself, and its tenant. */
export async function requestNotValidate<Result = ReplyEnvelope>(call: Call): Promise<Result> {
  const { url, method, showLoading, loadingText, quiet = isQuiet(), timeout } = call
  const writes = Boolean(method && method !== 'GET')
  const done = waiting({ writes, showLoading, loadingText, quiet })
  const login = currentLogin()
  const isHere = stillHere()
  const isDrawn = isForPage()
  const answer = await send<Result>({
    url: config.basePath + url,
    method,
    data: call.data,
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
      if (quiet || isDrawn) throw failure
      if (isHere()) void inform('当前无网络，请刷新重试或者检查网络连接')
      throw told(failure)
    })
    .finally(done)
  try {
    return replyIn(answer)
  } catch (failure) {
    if (quiet) throw failure
    const { statusCode, data } = answer
    const msg = wordIn(data)
    if (statusCode === 401 || statusCode === 426) {
      // Somebody may have signed in since.
      if (login === currentLogin()) removeUser()
      toast(msg)
    } else if (isDrawn) throw failure
    else if (isHere()) void inform((statusCode !== 404 && msg) || '加载失败，请检查手机网络或重新加载')
    throw told(failure as Refused)
  }
}
