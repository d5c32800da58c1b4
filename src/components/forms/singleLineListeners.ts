/**
 * Event listeners for a text field without line breaks, e.g. for a name: `<textarea v-on="singleLineListeners">`. Long texts
 * still wrap, and line breaks in a stored text are kept.
 */
export const singleLineListeners = {
  beforeinput(event: Event) {
    const { inputType, data, target } = event as InputEvent
    // The enter key closes the keyboard instead of adding a line break.
    if (inputType === 'insertLineBreak') (target as HTMLElement).blur()
    // Replaces line breaks in a pasted text with spaces. This isn't possible while the keyboard is still composing a word.
    else if (event.cancelable && /[\r\n]/.test(data ?? ''))
      document.execCommand('insertText', false, data!.trim().replace(/\s*[\r\n]\s*/g, ' '))
    else return
    event.preventDefault()
  },
}
