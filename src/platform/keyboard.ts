/** The window gets lower when the phone's keyboard rises. What is being typed in comes back into sight then. */
export const keepFieldInSight = () =>
  addEventListener('resize', () => {
    const field = document.activeElement
    if (field?.matches('input, textarea, [contenteditable]'))
      (field.closest('.row') ?? field).scrollIntoView({ block: 'nearest' })
  })
