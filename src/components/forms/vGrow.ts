import type { Directive } from 'vue'

function fitHeight(field: HTMLTextAreaElement): void {
  // It is hidden, or gone by now.
  if (!field.offsetParent) return
  const borders = field.offsetHeight - field.clientHeight
  // While the field is lower, its row is not, or a page that ends there would scroll.
  const row = field.parentElement!
  row.style.minHeight = `${row.offsetHeight}px`
  field.style.height = '0'
  field.style.height = `${field.scrollHeight + borders}px`
  row.style.minHeight = ''
}

/** Sheets are drawn before they are shown, and phones are turned. A change within the same frame would be reported as a loop. */
const widths = new ResizeObserver((fields) =>
  requestAnimationFrame(() => fields.forEach(({ target }) => fitHeight(target as HTMLTextAreaElement))),
)

/** `<textarea v-grow>` is as high as its text where the browser knows no `field-sizing`. */
export const vGrow: Directive<HTMLTextAreaElement> = CSS.supports('field-sizing', 'content')
  ? {}
  : {
      mounted: (field) => widths.observe(field),
      updated: fitHeight,
      unmounted: (field) => widths.unobserve(field),
    }
