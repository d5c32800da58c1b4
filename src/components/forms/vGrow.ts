import type { Directive } from 'vue'

function fitHeight(field: HTMLTextAreaElement): void {
  // A hidden or removed field has no height to measure.
  if (!field.offsetParent) return
  const borders = field.offsetHeight - field.clientHeight
  // Keeps the row's height while the field is measured. Otherwise, the page would jump if the user has scrolled to its end.
  const row = field.parentElement!
  row.style.minHeight = `${row.offsetHeight}px`
  field.style.height = '0'
  field.style.height = `${field.scrollHeight + borders}px`
  row.style.minHeight = ''
}

/**
 * Adjusts the height of a text field when its width changes, e.g. because the phone was rotated. `requestAnimationFrame` prevents
 * the browser's error about a resize loop.
 */
const widths = new ResizeObserver((fields) =>
  requestAnimationFrame(() => fields.forEach(({ target }) => fitHeight(target as HTMLTextAreaElement))),
)

/** Makes a `<textarea v-grow>` as high as its text. Only needed in browsers without the CSS property `field-sizing`. */
export const vGrow: Directive<HTMLTextAreaElement> = CSS.supports('field-sizing', 'content')
  ? {}
  : {
      mounted: (field) => widths.observe(field),
      updated: fitHeight,
      unmounted: (field) => widths.unobserve(field),
    }
