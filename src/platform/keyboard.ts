const fields = 'input, textarea, [contenteditable]'

/** The window gets lower when the phone's keyboard rises. What is being typed in comes back into sight then. */
export const keepFieldInSight = () =>
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches(fields)) (field.closest('.row') ?? field).scrollIntoView({ block: 'nearest' })
  })

/** On some phones an editor keeps the cursor, and its last words, while a button is tapped. */
export function leaveField(): void {
  document.querySelector<HTMLElement>(`:is(${fields}):focus`)?.blur()
}
