import { readFileSync } from 'node:fs'

export function readBuiltSettings() {
  const [, settings] = readFileSync('dist/index.html', 'utf8').match(/id="settings">([^<]*)/) ?? []
  return JSON.parse(settings || '{}')
}

/**
 * Returns an error message if the back end's address doesn't begin with https:. On a phone, an address without a host, e.g. "/",
 * would mean the phone itself.
 */
export const findAddressFault = ({ basePath = '' }) =>
  !/^https:/i.test(basePath) &&
  `"basePath" is "${basePath}". Phones need the https: address of your back end.`

/**
 * Returns an error message for each setting that would cause problems on phones after an app update. `publicKey` is the public
 * key for the signature of the update.
 */
export const findUpdateFaults = (settings, publicKey) =>
  [
    findAddressFault(settings),
    !settings.updateKey &&
      `"updateKey" is missing. Phones with this update would refuse all later ones. Add "updateKey": "${publicKey}".`,
    settings.appId === '' && '"appId" is empty. Phones with this update would not look for later ones.',
  ].filter(Boolean)
