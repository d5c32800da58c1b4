/*
 * Lets a developer play the customer's side of a chat in plain HTML pages. The overview page links
 * to the conversations of the customers, and a chat page shows the latest messages above a form.
 * Posting the form builds a message with one of the `kinds` functions, sends it through the chat
 * service and redirects back to the page. The page's script listens to the customer's event stream
 * with the same ticket as the app and swaps the `ol` element on any event, including the first one
 * after connecting.
 */
import { html, raw } from 'hono/html'
import type { EndpointGroup } from '../../api.ts'
import { htmlResponse } from '../../framework/replies.ts'
import { newId, samplePicturePath } from '../../framework/values.ts'
import { evaluationChatCard, goodsChatCard, orderChatCard } from './cards.ts'
import { messagingTicketOf } from './chats.ts'
import type { MessageContent } from './chatService.ts'

/** Returns a script that reloads only the message list when a message arrives, so that entered text isn't lost. */
const refreshScript = (customer: string) =>
  raw(`<script type="module">
    new EventSource('/message/im/stream?userID=${customer}&userSig=${messagingTicketOf(customer)}').onmessage = async () => {
      const page = new DOMParser().parseFromString(await (await fetch(location)).text(), 'text/html')
      document.querySelector('ol').replaceWith(page.querySelector('ol'))
    }
  </script>`)

/** Pages at `/sandbox/customer/chats`, on which developers write to the shop as a customer. */
export const customerChatEndpoints: EndpointGroup = (
  api,
  { customerPhone, customers, goods, orders, chatService },
) => {
  const path = '/sandbox/customer/chats'
  // This entry has no answers, because the link in its note is all it offers.
  customerPhone.offer(() => [
    {
      id: 'chats',
      about: () => ({ title: '聊天', note: html`<a href="${path}">给商家发消息</a>` }),
      answers: {},
    },
  ])

  /** Functions that create a customer's message, by the message type that is selected in the form. */
  const kinds: Record<string, (customer: string, text: string) => MessageContent> = {
    文字: (_, text) => ({ type: 'text', payload: { text } }),
    图片: () => ({ type: 'image', payload: { url: samplePicturePath('apple'), width: 200, height: 200 } }),
    语音: () => ({ type: 'audio', payload: { url: '/sandbox/sounds/notice.wav', second: 2 } }),
    视频: () => ({ type: 'video', payload: { videoUrl: '/sandbox/pictures/course.webm' } }),
    // The text names the place, while the coordinates stay the same. An empty text gets the
    // default name.
    位置: (_, text) => ({
      type: 'location',
      payload: { description: text || '观前街地铁站', longitude: 120.6285, latitude: 31.3139 },
    }),
    // Customers without an order send the first order in the table, so at least one order must
    // exist.
    订单: (customer) => orderChatCard(orders.rows.find((one) => one.userId === customer) ?? orders.rows[0]!),
    商品: (customer) => {
      // Prefers goods of the customer's own shop and falls back to the first goods in the table.
      const { shopId } = customers.get(customer)
      return goodsChatCard(goods.rows.find((one) => one.shopId === shopId) ?? goods.rows[0]!)
    },
    评价: (_, text) => evaluationChatCard(5, text),
  }

  api.public.get(path, () => {
    // Customers without conversations add no link. The name after the arrow is the other person's
    // nick or, failing that, the group's name.
    const writers = customers.rows.flatMap(({ id, nickName }) =>
      chatService.conversations(id).map(({ conversationID, userProfile, groupProfile }) => ({
        address: `${path}/${id}/${conversationID}`,
        text: `${nickName} → ${userProfile?.nick ?? groupProfile?.name}`,
      })),
    )
    return htmlResponse(
      '顾客的聊天',
      html`<ul>
        ${writers.map(({ address, text }) => html`<li><a href="${address}">${text}</a></li>`)}
      </ul>`,
    )
  })

  api.public.get(`${path}/:customer/:chat`, ({ params: { customer = '', chat = '' } }) => {
    // If there is no room, the page still contains an empty `ol`, which the script needs as the
    // element to replace. Messages with a `url` or `videoUrl` become links, others show text or
    // description plus `extension`. The message about a new order group has an empty description,
    // so its `extension` is what appears.
    const room = chatService.findRoom(customer, chat)
    const { nick } = chatService.personById(customer)!
    return htmlResponse(
      `${nick}的聊天`,
      html`<ol>
          ${room?.messages.slice(-50).map(({ from, type, payload }) => {
            const address = payload.url ?? payload.videoUrl
            const said = payload.text ?? payload.description ?? ''
            const shown = address
              ? html`<a href="${address}">${type}</a>`
              : html`${said} ${payload.extension ?? ''}`
            return html`<li>${chatService.personById(from)?.nick}：${shown}</li>`
          })}
        </ol>
        <form method="post">
          <p><input name="text" placeholder="消息" /></p>
          <p>
            <select name="kind">
              ${Object.keys(kinds).map((kind) => html`<option>${kind}</option>`)}
            </select>
            <button>发送</button>
          </p>
        </form>
        ${refreshScript(customer)}`,
    )
  })
  api.public.post<{ text?: string; kind?: string }>(
    `${path}/:customer/:chat`,
    ({ params: { customer = '', chat = '' }, body: { text = '', kind = '文字' }, request }) => {
      // A new key per request makes the same text, sent twice on purpose, two separate messages.
      chatService.sendMessage(customer, chat, newId(), kinds[kind]!(customer, text))
      // Status 303 makes the browser load the page with GET, so reloading it doesn't post the form
      // again.
      return new Response(null, { status: 303, headers: { location: request.path } })
    },
  )
}
