/** Titles of the pages that are still to be built: a catalogue key, or the text itself. */
export const comingTitles: Record<string, string> = {
  // main package

  // timPackage
}
