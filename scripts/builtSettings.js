import { readFileSync } from 'node:fs'

/** Returns the settings in dist/index.html. */
export function readBuiltSettings() {
  const [, settings] = readFileSync('dist/index.html', 'utf8').match(/id="settings">([^<]*)/) ?? []
  return JSON.parse(settings || '{}')
}

/** Returns an error message if phones can't reach the back end. An address without a host leads to the phone itself. */
export const findAddressFault = ({ basePath = '' }) =>
  !/^https:/i.test(basePath) &&
  `"basePath" is "${basePath}". Phones need the https: address of your back end.`

/** Returns error messages for settings that are unsuitable for an update. `publicKey` belongs to the key that signs it. */
export const findUpdateFaults = (settings, publicKey) =>
  [
    findAddressFault(settings),
    !settings.updateKey &&
      `"updateKey" is missing. Phones with this update would refuse all later ones. Add "updateKey": "${publicKey}".`,
    settings.appId === '' && '"appId" is empty. Phones with this update would not look for later ones.',
  ].filter(Boolean)
