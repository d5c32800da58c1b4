/** Whether there is nothing to see, nor on its way. What stands around a page's content, its bar above all, tells nothing of it. */
export function isVisiblyEmpty(content: Element): boolean {
  const others = 'img, video, canvas, iframe, input, textarea, [aria-busy]'
  return !content.textContent?.trim() && !content.querySelector(others)
}
