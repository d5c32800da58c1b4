import DOMPurify from 'dompurify'

/** Elements that could affect the app outside of the text. */
const FORBID_TAGS = ['form', 'input', 'textarea', 'select', 'button', 'style', 'link', 'base', 'iframe']
const FORBID_ATTR = ['id', 'class', 'name', 'autoplay']

const heldAttribute = (name: string) => `data-held-${name}`

/**
 * Prepares HTML that users only read. Removes scripts and other content that could affect the app. Keeps formats, pictures, tables and
 * videos. Removes subtitles (`track`), because their address could be a request that changes data. Older iPhones send it with the same
 * headers as the app's own requests, so the server can't refuse it.
 */
export const cleanHtml = (html: string): string =>
  DOMPurify.sanitize(html, { FORBID_TAGS: [...FORBID_TAGS, 'track'], FORBID_ATTR })

/**
 * Like `cleanHtml`, for texts that users share. Also removes styles and other formats that can hide a text, e.g. white letters.
 * Otherwise, users could send a text of the author that they have never seen.
 */
export const cleanSharedHtml = (html: string): string =>
  DOMPurify.sanitize(html, {
    ALLOWED_TAGS: [
      ...'h1 h2 h3 h4 h5 h6 p div section article header footer center blockquote pre figure'.split(' '),
      ...'figcaption ul ol li dl dt dd table caption thead tbody tfoot tr th td br hr'.split(' '),
      ...'span font a b strong i em u s del mark code img video source'.split(' '),
    ],
    ALLOWED_ATTR: 'src href poster width height colspan rowspan border'.split(' '),
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
  })
    // Browsers show the text inside a video only if they can't play videos.
    .replace(/<video.*?<\/video>/gs, (video) => video.replace(/>[^<]+/g, '>'))

/**
 * Like `cleanHtml`, for pasted HTML. Also removes all `data-` attributes. Only the attribute that marks an embedded player is
 * kept, because the text may come from an editor of this app.
 */
export function cleanPastedHtml(html: string): string {
  const body = parseHtml(html)
  // WebKit also copies the app's CSS variables. They are removed, because the customers' pages don't have these variables.
  for (const element of body.querySelectorAll('[style*="var("]')) {
    const rules = element.getAttribute('style')!.split(';')
    element.setAttribute('style', rules.filter((rule) => !rule.includes('var(')).join(';'))
  }
  // Office programs copy a text with the addresses of its pictures on the user's computer, which customers can't open.
  for (const picture of body.querySelectorAll('img[src^="file:"]')) picture.remove()
  const options = { FORBID_TAGS, FORBID_ATTR, ALLOW_DATA_ATTR: false, ADD_ATTR: [heldAttribute('player')] }
  return DOMPurify.sanitize(body.innerHTML, options)
}

/** Parses HTML without loading its pictures or running its scripts. */
export const parseHtml = (html: string): HTMLElement =>
  new DOMParser().parseFromString(html, 'text/html').body

/**
 * Returns the address of the tapped link, or undefined if the user has tapped something else. Prevents the browser from opening the
 * link, because the web page would replace the app.
 */
export function interceptLink(event: MouseEvent): string | undefined {
  // Also finds links in drawings and formulas, e.g. `<a xlink:href="…">` and `<mi href="…">`.
  const link = (event.target as Element).closest(':any-link')
  if (!link) return undefined
  event.preventDefault()
  // Reads the attribute instead of `link.href`, which would turn an incomplete address into an address of the app.
  return link.getAttribute('href') ?? link.getAttribute('xlink:href')!
}

export const isBlankElement = (element: Element): boolean =>
  !element.textContent?.trim() && !element.querySelector('img, video, audio, svg, hr, table')

/** Returns the text without formats and pictures, with each paragraph on its own line. */
export function htmlToText(html: string): string {
  const body = parseHtml(html)
  for (const unseen of body.querySelectorAll('script, style')) unseen.remove()
  for (const end of body.querySelectorAll('br, p, li, tr, div, h1, h2, h3, h4, h5, h6')) end.after('\n')
  return (body.textContent ?? '').replace(/\s*\n\s*/g, '\n').trim()
}

/** The HTML of an empty editor. */
export const emptyHtml = '<p><br></p>'

/**
 * HTML of all embedded players, e.g. of videos on other websites. In the editor, a placeholder replaces each player, and the key
 * is an attribute of this placeholder. All editors share this map, because users copy text from one editor to another.
 */
const players = new Map<string, string>()

/**
 * Prepares a stored text for an editor. Removes embedded players, styles, and attributes such as `id`, because they could affect
 * the app during editing. `read` returns the edited text with these parts restored.
 */
export function prepareForEditor(html: string): { html: string; read(area: Element): string } {
  const body = parseHtml(html)
  // Searches the whole document, because parsing moves styles at the start of the text into the head. Leaves out styles inside
  // <noscript> and <object>, which have no effect.
  const styles = [...body.ownerDocument.querySelectorAll('style:not(noscript *, object *)')]
    .map(({ outerHTML }) => outerHTML)
    .join('')
  for (const player of body.querySelectorAll(':is(iframe, embed, object):not(object *)')) {
    // The time makes the mark unique, even if the user pastes a player that was copied before the app was restarted.
    const mark = `${Date.now()}-${players.size}`
    players.set(mark, player.outerHTML)
    // An empty <video> replaces the embedded player, because it has the same size and can be deleted with one key press.
    const stand = document.createElement('video')
    stand.setAttribute(heldAttribute('player'), mark)
    player.replaceWith(stand)
  }
  for (const name of FORBID_ATTR)
    for (const element of body.querySelectorAll(`[${name}]`))
      element.setAttribute(heldAttribute(name), element.getAttribute(name)!)

  function read(area: Element): string {
    if (isBlankElement(area)) return emptyHtml
    const text = parseHtml(area.innerHTML)
    for (const name of FORBID_ATTR)
      for (const element of text.querySelectorAll(`[${heldAttribute(name)}]`)) {
        element.setAttribute(name, element.getAttribute(heldAttribute(name))!)
        element.removeAttribute(heldAttribute(name))
      }
    for (const stand of text.querySelectorAll(`[${heldAttribute('player')}]`)) {
      const player = players.get(stand.getAttribute(heldAttribute('player'))!)
      if (player) stand.outerHTML = player
    }
    return styles + text.innerHTML
  }

  return { html: DOMPurify.sanitize(body.innerHTML, { FORBID_TAGS, FORBID_ATTR }) || emptyHtml, read }
}
