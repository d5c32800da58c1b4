import { parseJsonWithLongIds } from '@/common/json'
import { decodeUrlText, formQueryText } from '@/common/query'
import { config } from '@/config'
import { appSettings } from '@/pages'
import { Failure } from './failure'
import { keepScreenOn } from './foreground'
import { log } from './log'
import { updateServerReachability } from './network'
import { syncClock } from './serverTime'
import { isNativeApp, platform } from './system'

type HeaderValue = string | number | boolean | null | undefined

interface RequestOptions {
  url: string
  /** Name of the request in the log, to distinguish requests to the same address. */
  topic?: string
  /** Headers without a value are omitted. Headers with an empty text are sent. */
  headers?: Readonly<Record<string, HeaderValue>>
  /**
   * Maximum duration in milliseconds. By default, requests end after a minute, and uploads and downloads after a minute without
   * progress.
   */
  timeout?: number
  signal?: AbortSignal
}

interface TransferOptions extends RequestOptions {
  /** Called with the transferred percentage, from 0 to 100. */
  onProgress?: (percent: number) => void
}

export interface HttpResponse<Data = unknown> {
  statusCode: number
  /** Header names are in lower case. */
  header: Record<string, string>
  data: Data
}

/** A file on this phone. `url` is for showing it on a page, `content` for uploading it. */
export interface LocalFile {
  url: string
  content: File
}

/**
 * Wraps a file. Its object URL is only created when it is first read, because the browser keeps the file in memory until the URL
 * is revoked.
 */
export function localFile(content: File): LocalFile {
  let url = ''
  return {
    content,
    get url() {
      return (url ||= URL.createObjectURL(content))
    },
  }
}

/**
 * Sends a request and resolves to the response, even if its status is an error.
 * In a GET request, `data` becomes the query. In other requests, it becomes the body: a text is sent unchanged, an object as JSON
 * or, if the Content-Type header says so, as a form.
 */
export function sendHttpRequest<Data = unknown>(
  request: RequestOptions & { method?: string; data?: object | string; parse?: 'json' | 'text' },
): Promise<HttpResponse<Data>> {
  const { data, parse = 'json' } = request
  return runWithTimeout('request', request, async (signal) => {
    const method = (request.method ?? 'GET').toUpperCase()
    const headers = buildHeaders(request)
    let { url } = request
    let body: string | undefined
    if (method === 'GET') url = withQuery(url, toFormText(data))
    else if (data !== undefined) {
      if (!headers.has('Content-Type')) headers.set('Content-Type', 'application/json')
      const isForm = headers.get('Content-Type')?.includes('form-urlencoded')
      body = isForm || typeof data === 'string' ? toFormText(data) : JSON.stringify(data)
    }
    // Responses must not be cached, because the same address returns different data for each shop. Only the headers contain the
    // shop.
    const options = { credentials: 'include', cache: 'no-store' } as const
    const answer = await fetch(url, { method, headers, body, signal, ...options })
    syncClock(answer.headers)
    const text = await answer.text()
    return {
      statusCode: answer.status,
      header: Object.fromEntries(answer.headers),
      data: (parse === 'text' ? text : parseJsonOrText(text)) as Data,
    }
  })
}

/**
 * Maximum size in bytes of files that phones upload with their own HTTP functions. These keep several copies of the file in the
 * memory, so a larger file could crash the app. Larger files are uploaded from the phone's storage.
 */
export const MAX_SIZE_IN_MEMORY = 30_000_000

/** Uploads a file in the form field "file". Returns the response as text. */
export function uploadFile(
  request: TransferOptions & { file: LocalFile },
): Promise<{ statusCode: number; data: string }> {
  const { content } = request.file
  const isLarge = isNativeApp && content.size > MAX_SIZE_IN_MEMORY
  // Only browsers report the progress, and Android for large files. Otherwise, the whole upload is limited: it may take one minute,
  // and one more second for each 100 kB.
  const reportsProgress = !isNativeApp || (isLarge && platform === 'android')
  const timeout = reportsProgress ? undefined : appSettings.networkTimeout.uploadFile + content.size / 100
  const allowScreenOff = keepScreenOn()
  return runWithTimeout('uploadFile', { timeout, ...request }, async (signal, restartTimeout) => {
    // On Android, quotes and non-ASCII characters in the file name would break the upload.
    const name = isNativeApp ? content.name.replace(/[^\x20-\x7e]|"/g, '_') : content.name
    if (isLarge) {
      const { uploadFromStorage } = await import('./uploadFromStorage')
      const headers = Object.fromEntries(buildHeaders(request))
      return uploadFromStorage({ url: request.url, headers, content, name }, signal, (sent, total) =>
        noteProgress(request, restartTimeout, sent, total),
      )
    }
    const form = new FormData()
    form.append('file', content, name)
    const { status, responseText } = await transfer(request, signal, restartTimeout, form)
    return { statusCode: status, data: responseText }
  }).finally(allowScreenOff)
}

/**
 * Paths of requests that can change data and need only the user's cookie, which is also sent with downloads. The nginx configuration
 * in PUBLISHING.md has the same list.
 */
const requestPath = /^\/(.*\/)?(das|dis|mallapi|node|\w+\/+router)\//

/** Whether an address belongs to a request to a back end. On other hosts, files can have any path. */
function isRequestAddress(address: string) {
  const { host, pathname } = new URL(address, location.href)
  const backEnds = [config.basePath, config.dasDomain].map((url) => new URL(url, location.href).host)
  return backEnds.includes(host) && requestPath.test(decodeUrlText(pathname))
}

/** Downloads a file. Refuses addresses of requests, because a customer could send one as the address of a voice message. */
export function downloadFile(request: TransferOptions): Promise<{ statusCode: number; content: File }> {
  return runWithTimeout('downloadFile', request, async (signal, restartTimeout) => {
    if (isRequestAddress(request.url)) throw new Error('This is the address of a request, not of a file')
    const { status, response } = await transfer(request, signal, restartTimeout)
    const blob = response as Blob
    // The name is decoded before the folders are removed, because an encoded name can contain slashes, too.
    const name = decodeUrlText(request.url.replace(/[?#].*/s, '')).replace(/.*\//s, '')
    return { statusCode: status, content: new File([blob], name, { type: blob.type }) }
  })
}

/**
 * Runs a request with a timeout. Fails only if there is no response. The error message consists of the request's name and the
 * reason, e.g. "request:fail", "request:fail timeout" or "uploadFile:fail abort".
 * The phone's own HTTP functions ignore timeouts and aborts, so this function handles both. `start` calls `restartTimeout` when a
 * part of a file was transferred. This has no effect on a `timeout` that the caller has set.
 */
function runWithTimeout<Result extends { statusCode: number }>(
  kind: 'request' | 'uploadFile' | 'downloadFile',
  { url, topic = '', timeout, signal }: RequestOptions,
  start: (stopped: AbortSignal, restartTimeout: RestartTimeout) => Promise<Result>,
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const stop = new AbortController()
    // Logs the address without its query, which can contain a password or a token.
    const note = (outcome: unknown) => log('http', url.replace(/\?.*/s, ''), topic, outcome)
    const fail = (reason: string, cause?: unknown) => {
      if (!stop.signal.aborted) note(`fail${reason}`)
      if (kind === 'request' && reason !== ' abort') updateServerReachability(false)
      reject(cause instanceof Failure ? cause : new Failure(`${kind}:fail${reason}`, { cause }))
      stop.abort()
    }
    const abort = () => fail(' abort')
    if (signal?.aborted) return abort()
    signal?.addEventListener('abort', abort)
    // Timers stop while a phone sleeps. A single long timer could end the request as soon as the phone wakes up. With ten short
    // steps, there is still time to read a response that arrived during sleep.
    const steps = 10
    let stepsLeft = steps
    const stepLength = (timeout ?? appSettings.networkTimeout[kind]) / steps
    const timer = setInterval(() => {
      if (--stepsLeft) return
      clearInterval(timer)
      fail(' timeout')
    }, stepLength)
    const restartTimeout = (extraTime: number) => {
      if (timeout === undefined) stepsLeft = steps + Math.round(extraTime / stepLength)
    }
    start(stop.signal, restartTimeout)
      .then(
        (answer) => {
          if (!stop.signal.aborted) note(answer.statusCode)
          if (kind === 'request') updateServerReachability(true)
          resolve(answer)
        },
        (error) => fail('', error),
      )
      .finally(() => {
        clearInterval(timer)
        signal?.removeEventListener('abort', abort)
      })
  })
}

/** Restarts the timeout of a request, and adds the given number of milliseconds. */
type RestartTimeout = (extraTime: number) => void

function noteProgress(
  { onProgress }: TransferOptions,
  restartTimeout: RestartTimeout,
  transferred: number,
  total: number,
): void {
  // After the last byte, the server has to store the file. So it gets one more second for each MB. The time is added shortly before
  // the end, because the last event can be missing.
  restartTimeout(transferred > 0.95 * total ? total / 1000 : 0)
  if (total) onProgress?.(Math.floor((100 * transferred) / total))
}

/** Uploads or downloads a file with XMLHttpRequest, because `fetch` doesn't report the progress. */
function transfer(
  call: TransferOptions,
  stopped: AbortSignal,
  restartTimeout: RestartTimeout,
  form?: FormData,
) {
  const { url } = call
  const headers = buildHeaders(call)
  // The browser itself sets the content type of a form, because the type contains the text that separates the parts of the form.
  if (form) headers.delete('Content-Type')
  // If another host redirects the download to a back end, nginx refuses it because of this header, see `is_forged` in PUBLISHING.md.
  else headers.set('Accept', 'image/*, */*')
  return new Promise<XMLHttpRequest>((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open(form ? 'POST' : 'GET', url)
    // Downloaded files can be on other hosts, which allow public access but refuse requests with credentials.
    request.withCredentials = Boolean(form)
    if (!form) request.responseType = 'blob'
    headers.forEach((value, name) => request.setRequestHeader(name, value))
    const way = form ? request.upload : request
    way.onprogress = ({ loaded, total }) => noteProgress(call, restartTimeout, loaded, total)
    request.onload = () => resolve(request)
    request.onerror = reject
    stopped.addEventListener('abort', () => request.abort())
    request.send(form)
  })
}

function buildHeaders({ headers }: RequestOptions): Headers {
  const all = new Headers()
  for (const [name, value] of definedValues(headers)) all.set(name, value)
  return all
}

const definedValues = (values: Readonly<Record<string, HeaderValue>> = {}): [string, string][] =>
  Object.entries(values)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, String(value)])

const toFormText = (data: object | string = {}) => (typeof data === 'string' ? data : formQueryText(data))

function withQuery(url: string, query: string): string {
  if (!query) return url
  const joint = !url.includes('?') ? '?' : /[?&]$/.test(url) ? '' : '&'
  return url + joint + query
}

function parseJsonOrText(text: string): unknown {
  try {
    return parseJsonWithLongIds(text)
  } catch {
    return text
  }
}
