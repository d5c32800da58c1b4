import { toSingleLine } from '@/common/texts'

/**
 * Event listeners for a text field without line breaks, e.g. for a name: `<textarea v-on="singleLineListeners">`. Long texts
 * still wrap, and line breaks in a stored text are kept.
 */
export const singleLineListeners = {
  beforeinput(event: Event) {
    const { inputType, data, target } = event as InputEvent
    const line = data && toSingleLine(data)
    // The enter key closes the keyboard instead of adding a line break.
    if (inputType === 'insertLineBreak') (target as HTMLElement).blur()
    // Pasted text. It can't be changed while the keyboard is still composing a word.
    else if (event.cancelable && line !== data) document.execCommand('insertText', false, line!)
    else return
    event.preventDefault()
  },
}
