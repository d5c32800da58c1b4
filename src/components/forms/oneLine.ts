const joined = (text: string) => text.trim().replace(/\s*[\r\n]\s*/g, ' ')

/** For a text that is one line, however long it grows, such as a name: `<textarea v-on="oneLine">`. */
export const oneLine = {
  /** The keyboard's key for a new line ends it. */
  beforeinput(event: Event) {
    if ((event as InputEvent).inputType !== 'insertLineBreak') return
    event.preventDefault()
    ;(event.target as HTMLElement).blur()
  },
  /** What is pasted may bring breaks along. They go before the form hears of them. */
  inputCapture({ target }: Event) {
    const field = target as HTMLTextAreaElement
    if (!/[\r\n]/.test(field.value)) return
    const cursor = joined(field.value.slice(0, field.selectionStart)).length
    field.value = joined(field.value)
    field.setSelectionRange(cursor, cursor)
  },
}
