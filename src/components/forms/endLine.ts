/** For a text that is one line, however long it grows: the keyboard's key for a new line ends it. */
export function endLine(event: Event) {
  if ((event as InputEvent).inputType !== 'insertLineBreak') return
  event.preventDefault()
  ;(event.target as HTMLElement).blur()
}
