/**
 * Event listeners for a text field without line breaks, e.g. for a name: `<textarea enterkeyhint="done" v-on="singleLineListeners">`. Long
 * texts still wrap, and line breaks in a stored text are kept. `textRules` removes the line breaks of pasted texts.
 */
export const singleLineListeners = {
  beforeinput(event: Event) {
    const { inputType, data, target } = event as InputEvent
    // The enter key closes the keyboard instead of adding a line break.
    if (inputType !== 'insertLineBreak' && data !== '\n') return
    ;(target as HTMLElement).blur()
    event.preventDefault()
  },
}
