import DOMPurify from 'dompurify'

/** What could act on the app, or reach beyond the text. */
const FORBID_TAGS = ['form', 'input', 'textarea', 'select', 'button', 'style', 'link', 'base', 'iframe']
const FORBID_ATTR = ['id', 'class', 'name', 'autoplay']

const heldAttribute = (name: string) => `data-held-${name}`

/** Keeps formats, pictures, tables and videos; no script in what it returns runs. */
export const cleanHtml = (html: string): string => DOMPurify.sanitize(html, { FORBID_TAGS, FORBID_ATTR })

/**
 * Like `cleanHtml`, for a piece of somebody's page: without the marks by which that page knew its parts, but with those of players,
 * for it may come from an editor.
 */
export function cleanPastedHtml(html: string): string {
  const body = parseHtml(html)
  // WebKit copies rules as they are written, and customers' pages know no names of the app's look.
  for (const element of body.querySelectorAll('[style*="var("]')) {
    const rules = element.getAttribute('style')!.split(';')
    element.setAttribute('style', rules.filter((rule) => !rule.includes('var(')).join(';'))
  }
  const options = { FORBID_TAGS, FORBID_ATTR, ALLOW_DATA_ATTR: false, ADD_ATTR: [heldAttribute('player')] }
  return DOMPurify.sanitize(body.innerHTML, options)
}

/** Nothing in the document that it makes loads or runs. */
export const parseHtml = (html: string): HTMLElement =>
  new DOMParser().parseFromString(html, 'text/html').body

export const isBlankElement = (element: Element): boolean =>
  !element.textContent?.trim() && !element.querySelector('img, video, audio, svg, hr, table')

/** What a text says, without its formats and pictures: each paragraph on a line of its own. */
export function htmlToText(html: string): string {
  const body = parseHtml(html)
  for (const unseen of body.querySelectorAll('script, style')) unseen.remove()
  for (const end of body.querySelectorAll('br, p, li, tr, div, h1, h2, h3, h4, h5, h6')) end.after('\n')
  return (body.textContent ?? '').replace(/\s*\n\s*/g, '\n').trim()
}

/** How an editor without any content reads. */
export const emptyHtml = '<p><br></p>'

/** The players of all texts that were opened, by the marks in their places: a piece of one text can be pasted into another. */
const players = new Map<string, string>()

/**
 * A stored text on its way through an editor. Names, players and styles belong to the page that shows it to customers: here
 * they are put aside, and `read` puts them back into what has become of the text.
 */
export function prepareForEditor(html: string): { html: string; read(area: Element): string } {
  const body = parseHtml(html)
  // Those at its beginning stand in the head. What waits in another element takes no effect.
  const styles = [...body.ownerDocument.querySelectorAll('style:not(noscript *, object *)')]
    .map(({ outerHTML }) => outerHTML)
    .join('')
  for (const player of body.querySelectorAll(':is(iframe, embed, object):not(object *)')) {
    // What is in the clipboard may come from an earlier run of the app.
    const mark = `${Date.now()}-${players.size}`
    players.set(mark, player.outerHTML)
    // An empty player is as large as the real one, and goes with one stroke of the delete key.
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

  return { html: cleanHtml(body.innerHTML) || emptyHtml, read }
}
