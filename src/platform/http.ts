import { parseJsonWithLongIds } from '@/common/json'
import { formQueryText } from '@/common/query'
import { appSettings } from '@/pages'
import { Failure } from './failure'
import { log } from './log'
import { updateServerReachability } from './network'
import { syncClock } from './serverTime'
import { isNativeApp } from './system'

type HeaderValue = string | number | boolean | null | undefined

interface RequestOptions {
  url: string
  /** Tells requests to one address apart in the diagnostic lines. */
  topic?: string
  /** One without a value is left out; one with an empty text goes out empty. */
  headers?: Readonly<Record<string, HeaderValue>>
  /** Milliseconds. */
  timeout?: number
  signal?: AbortSignal
}

interface TransferOptions extends RequestOptions {
  /** Hears how much has been transferred, in per cent. */
  onProgress?: (percent: number) => void
}

export interface HttpResponse<Data = unknown> {
  statusCode: number
  /** Names in lower case. */
  header: Record<string, string>
  data: Data
}

/** A file on this phone: `url` shows it on a page, `content` goes into an upload. */
export interface LocalFile {
  url: string
  content: File
}

/** Its address is made when it is first asked for: the browser keeps the file for it until it is revoked. */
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
 * Resolves with every answer, whatever its status. For GET, `data` goes into the address, else into the body: a text
 * as it is, a record as JSON or, when the Content-Type header says so, as a form.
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
    // A kept answer may be that of another shop: only the headers tell them apart.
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

/** Sends a file as a form's field "file". The answer's text is handed over unread. */
export function uploadFile(
  request: TransferOptions & { file: LocalFile },
): Promise<{ statusCode: number; data: string }> {
  const { content } = request.file
  // A video takes its time where the network is poor: 100 kB a second are enough.
  const timeout = appSettings.networkTimeout.uploadFile + content.size / 100
  return runWithTimeout('uploadFile', { timeout, ...request }, async (signal) => {
    const form = new FormData()
    // Android's bridge breaks a header with other characters.
    form.append('file', content, isNativeApp ? content.name.replace(/[^\x20-\x7e]|"/g, '_') : content.name)
    const { status, responseText } = await transfer(request, signal, form)
    return { statusCode: status, data: responseText }
  })
}

export function downloadFile(request: TransferOptions): Promise<{ statusCode: number; content: File }> {
  return runWithTimeout('downloadFile', request, async (signal) => {
    const { status, response } = await transfer(request, signal)
    const blob = response as Blob
    const name = request.url.replace(/[?#].*/s, '').replace(/.*\//s, '')
    return { statusCode: status, content: new File([blob], name, { type: blob.type }) }
  })
}

/**
 * Fails only without an answer: "request:fail", "request:fail timeout" or "request:fail abort", likewise for transfers.
 * The phone's HTTP bridge hears of no time-out and no abort, so both end the wait here.
 */
function runWithTimeout<Result extends { statusCode: number }>(
  kind: 'request' | 'uploadFile' | 'downloadFile',
  { url, topic = '', timeout = appSettings.networkTimeout[kind], signal }: RequestOptions,
  start: (stopped: AbortSignal) => Promise<Result>,
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const stop = new AbortController()
    // The query may hold a password or a token.
    const note = (outcome: unknown) => log('http', url.replace(/\?.*/s, ''), topic, outcome)
    const fail = (reason: string, cause?: unknown) => {
      if (!stop.signal.aborted) note(`fail${reason}`)
      if (kind === 'request' && reason !== ' abort') updateServerReachability(false)
      reject(new Failure(`${kind}:fail${reason}`, { cause }))
      stop.abort()
    }
    const abort = () => fail(' abort')
    if (signal?.aborted) return abort()
    signal?.addEventListener('abort', abort)
    // A sleeping phone lets one step pass at the most: when it wakes up, an answer that has come is read before the time is over.
    let steps = 10
    const timer = setInterval(() => {
      if (--steps) return
      clearInterval(timer)
      fail(' timeout')
    }, timeout / steps)
    start(stop.signal)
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

/** Of the two ways to a back end, only this one tells how far a transfer has come. */
function transfer(call: TransferOptions, stopped: AbortSignal, form?: FormData) {
  const { url, onProgress } = call
  const headers = buildHeaders(call)
  // The type of a form names the border between its parts, which is drawn when it is sent.
  if (form) headers.delete('Content-Type')
  return new Promise<XMLHttpRequest>((resolve, reject) => {
    const request = new XMLHttpRequest()
    request.open(form ? 'POST' : 'GET', url)
    // Files lie on other hosts, which let everybody read but no credentials in.
    request.withCredentials = Boolean(form)
    if (!form) request.responseType = 'blob'
    headers.forEach((value, name) => request.setRequestHeader(name, value))
    if (onProgress) {
      const way = form ? request.upload : request
      way.onprogress = ({ loaded, total }) => total && onProgress(Math.floor((100 * loaded) / total))
    }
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
