import { readFileSync } from 'node:fs'

/** Returns the settings in dist/index.html. */
export function readBuiltSettings() {
  const [, settings] = readFileSync('dist/index.html', 'utf8').match(/id="settings">([^<]*)/) ?? []
  return JSON.parse(settings || '{}')
}

/** Returns whether phones can reach the back end. An address without a host would be on the phone itself. */
export const isForPhones = ({ basePath }) => /^https:/i.test(basePath)

/** Returns what is wrong with the settings of an update. `publicKey` belongs to the key that signs the update. */
export const findUpdateFaults = (settings, publicKey) =>
  [
    !isForPhones(settings) &&
      `"basePath" is "${settings.basePath ?? ''}". Phones need the https: address of your back end.`,
    !settings.updateKey &&
      `"updateKey" is missing. Phones with this update would refuse all later ones. Add "updateKey": "${publicKey}".`,
  ].filter(Boolean)
