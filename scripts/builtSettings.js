import { readFileSync } from 'node:fs'

/** Returns the settings of the web build in dist/. */
export function readBuiltSettings() {
  const [, settings] = readFileSync('dist/index.html', 'utf8').match(/id="settings">([^<]*)/) ?? []
  return JSON.parse(settings || '{}')
}
