/**
 * Adds functions that browsers from before March 2023 lack. Only these browsers load this file. See "Older browsers" in
 * ARCHITECTURE.md.
 */
import './olderBrowsers.css'

Object.hasOwn ??= (record, field) => Object.prototype.hasOwnProperty.call(record, field)

String.prototype.toWellFormed ??= function () {
  return this.replace(/\p{Surrogate}/gu, '\ufffd')
}

AbortSignal.timeout ??= (milliseconds) => {
  const controller = new AbortController()
  setTimeout(() => controller.abort(), milliseconds)
  return controller.signal
}

// Supports only a single radius, because the app needs no more.
CanvasRenderingContext2D.prototype.roundRect ??= function (x, y, width, height, radius = 0) {
  const [right, bottom, r] = [x + width, y + height, Number(radius)]
  this.moveTo(x + r, y)
  this.arcTo(right, y, right, bottom, r)
  this.arcTo(right, bottom, x, bottom, r)
  this.arcTo(x, bottom, x, y, r)
  this.arcTo(x, y, right, y, r)
  this.closePath()
}

// olderBrowsers.css makes inert elements ignore taps. They must not keep the focus either, because keys would still press them.
if (!('inert' in HTMLElement.prototype)) {
  const blurInertElement = () => {
    const focused = document.activeElement
    if (focused instanceof HTMLElement && focused.closest('[inert]')) focused.blur()
  }
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: boolean) {
      this.toggleAttribute('inert', isInert)
      blurInertElement()
    },
  })
  addEventListener('focusin', blurInertElement)
}

// Lets file dialogs report that the user has cancelled them. He can only tap the page again after the dialog has closed.
addEventListener(
  'pointerdown',
  () => document.querySelector('body > input[type=file]')?.dispatchEvent(new Event('cancel')),
  true,
)
