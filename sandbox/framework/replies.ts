import { html } from 'hono/html'

/** Creates the JSON text of a response. `code` 0 means success. All other codes come with an error message for the user. */
export type ReplyFormat = (code: number, message: string, data: unknown) => string

/**
 * Adds the server's address to file paths in a response. The installed app needs whole URLs, because its pages don't come from
 * this server.
 */
export const withFullFileUrls = (json: string, requestUrl: string): string =>
  json.replaceAll(/(?<=[",])\/sandbox\//g, `${new URL(requestUrl).origin}/sandbox/`)

export const jsonResponse = (text: string, status = 200): Response =>
  new Response(text, { status, headers: { 'content-type': 'application/json' } })

export const restReply: ReplyFormat = (code, msg, data) => JSON.stringify({ code, msg, data })

/**
 * Response format of the service for commissions and points. Contains the error message twice, because the app reads `message`
 * for some URLs and `msg` for others.
 */
export const distributionReply: ReplyFormat = (code, message, data) =>
  JSON.stringify({ code, message, msg: message, data })

/** Response format of the back ends for bookings, courses and work orders, which send long ids as numbers. */
export const scriptReply: ReplyFormat = (...reply) =>
  distributionReply(...reply).replace(/(?<=[:[,])"([1-9]\d{17,18})"(?=[,\]}])/g, '$1')

/**
 * Response format of the legacy back end and the dispatch service, which put the response as JSON text into another JSON object.
 */
export const wrappedReply: ReplyFormat = (status, msg, data) =>
  JSON.stringify({ resulet: JSON.stringify({ status, msg, data }) })

export const nodeReply: ReplyFormat = (code, message, data) =>
  JSON.stringify({ status: code ? -1 : 0, message, data })

/** Returns a simple web page that isn't part of the app, e.g. the page where a customer pays. */
export const htmlResponse = (title: string, body: ReturnType<typeof html>): Response =>
  new Response(
    String(
      html`<!doctype html>
        <html lang="zh-CN">
          <meta charset="utf-8" />
          <meta name="viewport" content="width=device-width, initial-scale=1" />
          <title>${title}</title>
          <link rel="icon" href="data:," />
          <link rel="stylesheet" href="/sandbox/pages/text.css" />
          <h1>${title}</h1>
          ${body}
        </html>`,
    ),
    { headers: { 'content-type': 'text/html' } },
  )
