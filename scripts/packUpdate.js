import { createHash, createPrivateKey, createPublicKey, sign } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join, relative, sep } from 'node:path'
import process from 'node:process'
import { zipSync } from 'fflate'
import { runnerImport } from 'vite'
import { readBuiltSettings } from './builtSettings.js'

/**
 * This script packs the web build in dist/ as an update for installed apps, and signs it. The first argument is the file with the
 * private key, by default `update.pem`.
 */
const { appSettings } = (await runnerImport('./src/pages/index.ts')).module
const { exitOnMistakes, findSettingsMistakes, findUpdateMistakes } = (
  await runnerImport('./scripts/settingsMistakes.ts')
).module
const version = appSettings.versionCode

const key = createPrivateKey(readFileSync(process.argv[2] ?? 'update.pem'))
const { x: rawKey } = createPublicKey(key).export({ format: 'jwk' })
const publicKey = Buffer.from(rawKey, 'base64url').toString('base64')

exitOnMistakes('the settings of dist/. Correct your settings file and build again', () => [
  ...findSettingsMistakes(readBuiltSettings(), { forPhones: true }),
  ...findUpdateMistakes(readBuiltSettings(), publicKey),
])

const files = readdirSync('dist', { recursive: true, withFileTypes: true })
  .filter((entry) => entry.isFile())
  .map((entry) => join(entry.parentPath, entry.name))
const build = zipSync(
  Object.fromEntries(files.map((file) => [relative('dist', file).replaceAll(sep, '/'), readFileSync(file)])),
)
const line = `${version} ${createHash('sha256').update(build).digest('hex')}`

const name = `update-${version}.wgt`
writeFileSync(name, build)
writeFileSync(`${name}.sig`, sign(null, Buffer.from(line), key).toString('base64'))
console.log(
  `Created ${name} and ${name}.sig. Apps with "updateKey": "${publicKey}" accept them as version ${version}.`,
)
const { updateKey, appId = appSettings.phoneAppId } = readBuiltSettings()
console.log(`Phones with this update look for later ones under "appId": "${appId}".`)
if (updateKey !== publicKey)
  console.log(
    `But the settings contain another "updateKey": "${updateKey}". Apps with this key refuse the update, and phones with the update only accept later ones that are signed with this key.`,
  )
