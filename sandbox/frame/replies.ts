/** How a back end words its answers: code 0 with the data, any other code with a text for the user. */
export type Reply = (code: number, message: string, data: unknown) => string

export const sendJson = (text: string, status = 200) =>
  new Response(text, { status, headers: { 'content-type': 'application/json' } })

export const restReply: Reply = (code, msg, data) => JSON.stringify({ code, msg, data })

/** Some callers read the text from `message`, others from `msg`. */
export const distributionReply: Reply = (code, message, data) =>
  JSON.stringify({ code, message, msg: message, data })

/** The script service gives long identifiers as bare numbers. */
export const scriptReply: Reply = (...reply) =>
  distributionReply(...reply).replace(/(?<=[:[,])"([1-9]\d{17,18})"(?=[,\]}])/g, '$1')

/** The legacy back end and the dispatch service put their answer into another one as text. */
export const wrappedReply: Reply = (status, msg, data) =>
  JSON.stringify({ resulet: JSON.stringify({ status, msg, data }) })

export const nodeReply: Reply = (code, message, data) =>
  JSON.stringify({ status: code ? -1 : 0, message, data })
