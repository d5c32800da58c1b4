/**
 * For a text that is one line, however long it grows, such as a name: `<textarea v-on="singleLineListeners">`. One that was stored with
 * several keeps them.
 */
export const singleLineListeners = {
  beforeinput(event: Event) {
    const { inputType, data, target } = event as InputEvent
    // The keyboard's key for a new line ends it.
    if (inputType === 'insertLineBreak') (target as HTMLElement).blur()
    // What is pasted may bring breaks along. What is still being composed can't be changed.
    else if (event.cancelable && /[\r\n]/.test(data ?? ''))
      document.execCommand('insertText', false, data!.trim().replace(/\s*[\r\n]\s*/g, ' '))
    else return
    event.preventDefault()
  },
}
