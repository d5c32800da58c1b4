/** Opens the phone's dialler with a number. */
export function callPhone(number: string): void {
  // What does not belong to a number could lead elsewhere.
  location.assign(`tel:${number.replace(/[^\d+*#-]/g, '')}`)
}
