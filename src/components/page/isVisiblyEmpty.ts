/** Whether an element shows nothing and isn't loading anything. For a page, pass its content without the title bar. */
export function isVisiblyEmpty(content: Element): boolean {
  const others = 'img, video, canvas, iframe, input, textarea, [aria-busy]'
  return !content.textContent?.trim() && !content.querySelector(others)
}
