import { createServer } from 'node:http'
import type { IncomingHttpHeaders } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { localFile, sendHttpRequest, uploadFile } from './http'

interface Seen {
  line: string
  body: string
  headers: IncomingHttpHeaders
}

/** Test server that responds with the request it received. */
const server = createServer(async (request, response) => {
  if (request.url === '/never') return
  if (request.url === '/words') return void response.writeHead(418).end('not JSON')
  let body = ''
  for await (const part of request) body += part
  response.end(JSON.stringify({ line: `${request.method} ${request.url}`, headers: request.headers, body }))
})
let host = ''

beforeAll(async () => {
  await new Promise<void>((listening) => server.listen(0, '127.0.0.1', listening))
  host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  server.closeAllConnections()
  server.close()
})

const form = { 'content-type': 'application/x-www-form-urlencoded' }

test.each([
  [
    { url: '/a', data: { name: 'A&B 1+1', gone: undefined, ids: [1, 2], no: null } },
    'GET /a?name=A%26B%201%2B1&ids=1%2C2&no=null',
    '',
  ],
  [{ url: '/a?b=1', data: { c: 2 } }, 'GET /a?b=1&c=2', ''],
  [{ url: '/rest?', method: 'get', data: { c: 2 } }, 'GET /rest?c=2', ''],
  [
    { url: '/a', method: 'put', data: { name: '二', gone: undefined, no: null } },
    'PUT /a',
    '{"name":"二","no":null}',
  ],
  [{ url: '/a', method: 'POST', data: 'as it is' }, 'POST /a', 'as it is'],
  [
    { url: '/a', method: 'POST', headers: form, data: { name: '=&', ids: [1, 2] } },
    'POST /a',
    'name=%3D%26&ids=1%2C2',
  ],
  [{ url: '/a', method: 'delete' }, 'DELETE /a', ''],
])('sends the request %j', async (request, line, body) => {
  const { data } = await sendHttpRequest<Seen>({ ...request, url: host + request.url })
  expect(data).toMatchObject({ line, body })
})

test('omits a request header without a value and sends one with an empty value', async () => {
  const headers = {
    tenant_id: undefined,
    'shop-id': '',
    isToken: false,
    'client-type': 'tenant-app',
    'Client-Type': 'APP',
  }
  const { data } = await sendHttpRequest<Seen>({ url: host, headers })
  expect(data.headers).toMatchObject({ 'shop-id': '', istoken: 'false', 'client-type': 'APP' })
  expect(data.headers).not.toHaveProperty('tenant_id')
})

test("returns a response even if it isn't JSON", async () => {
  expect(await sendHttpRequest({ url: `${host}/words` })).toMatchObject({ statusCode: 418, data: 'not JSON' })
  expect(await sendHttpRequest({ url: host, parse: 'text' })).toMatchObject({
    data: expect.stringMatching(/^{"line"/),
  })
})

test.each([
  ['request:fail timeout', '/never', 20, 1000],
  ['request:fail abort', '/never', 1000, 20],
  ['request:fail', ':1/closed', 1000, 1000],
])('reports %j if there is no response', async (errMsg, url, timeout, stopAfter) => {
  const answer = sendHttpRequest({ url: host + url, timeout, signal: AbortSignal.timeout(stopAfter) })
  await expect(answer).rejects.toMatchObject({ errMsg })
})

test('ends an upload after a minute without progress, but not an upload that is only slow', async () => {
  vi.useFakeTimers()
  const upload: { onprogress?: (event: { loaded: number; total: number }) => void } = {}
  const request = { upload, open() {}, send() {}, abort() {}, setRequestHeader() {} }
  vi.stubGlobal('navigator', {})
  vi.stubGlobal('XMLHttpRequest', function () {
    return request
  })
  const file = localFile(new File(['film'], 'film.mp4'))
  const onEnd = vi.fn()
  uploadFile({ url: `${host}/a`, file }).catch(onEnd)
  for (let loaded = 1; loaded <= 5; loaded++) {
    await vi.advanceTimersByTimeAsync(50_000)
    upload.onprogress!({ loaded, total: 10 })
  }
  await vi.advanceTimersByTimeAsync(50_000)
  expect(onEnd).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(10_000)
  expect(onEnd).toHaveBeenCalledWith(expect.objectContaining({ errMsg: 'uploadFile:fail timeout' }))
  vi.useRealTimers()
  vi.unstubAllGlobals()
})
