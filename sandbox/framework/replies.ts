import { html } from 'hono/html'

/** How a back end words its answers: code 0 with the data, any other code with a text for the user. */
export type ReplyFormat = (code: number, message: string, data: unknown) => string

/**
 * Records name files by their path, some several at once. Replies give whole addresses, as the app on a phone has another
 * origin.
 */
export const withFullFileUrls = (json: string, requestUrl: string): string =>
  json.replaceAll(/(?<=[",])\/sandbox\//g, `${new URL(requestUrl).origin}/sandbox/`)

export const jsonResponse = (text: string, status = 200): Response =>
  new Response(text, { status, headers: { 'content-type': 'application/json' } })

export const restReply: ReplyFormat = (code, msg, data) => JSON.stringify({ code, msg, data })

/** Some callers read the text from `message`, others from `msg`. */
export const distributionReply: ReplyFormat = (code, message, data) =>
  JSON.stringify({ code, message, msg: message, data })

/** The script service gives long identifiers as bare numbers. */
export const scriptReply: ReplyFormat = (...reply) =>
  distributionReply(...reply).replace(/(?<=[:[,])"([1-9]\d{17,18})"(?=[,\]}])/g, '$1')

/** The legacy back end and the dispatch service put their answer into another one as text. */
export const wrappedReply: ReplyFormat = (status, msg, data) =>
  JSON.stringify({ resulet: JSON.stringify({ status, msg, data }) })

export const nodeReply: ReplyFormat = (code, message, data) =>
  JSON.stringify({ status: code ? -1 : 0, message, data })

/** A web page beside the app, such as the customer's side of a payment. `html` escapes what is put into the body. */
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
