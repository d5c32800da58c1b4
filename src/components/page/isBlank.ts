/** Whether there is nothing to see, nor on its way. What stands around a page's content, its bar above all, tells nothing of it. */
export function isBlank(content: Element): boolean {
  return (
    !content.textContent?.trim() && !content.querySelector('img, video, canvas, iframe, input, [aria-busy]')
  )
}
