import { execFileSync } from 'node:child_process'
import { cpSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import process from 'node:process'
import { runnerImport } from 'vite'
import { readBuiltSettings } from '../builtSettings.js'

const capacitor = 'node_modules/@capacitor/cli'

/** Returns the path of a Node version that can run Capacitor's command. If this Node is too old, npm downloads a newer one. */
function findNode() {
  if (parseInt(process.versions.node) >= 22) return process.execPath
  const fetch = ['--yes', '--prefer-offline', '--fetch-retries=1', 'node@24', '-p', 'process.execPath']
  try {
    // On Windows, npx is a script and needs a shell.
    return execFileSync('npx', fetch, { encoding: 'utf8', shell: process.platform === 'win32' }).trim()
  } catch {
    console.error(
      `The phone projects need Node 22 or newer. This is Node ${process.versions.node}, and npm could not download a newer one. Install it, or check the network and try again.`,
    )
    process.exit(1)
  }
}

const node = findNode()

const { changes } = (await runnerImport('./scripts/phone/changes.ts')).module
const { pushChanges } = (await runnerImport('./scripts/phone/pushChanges.ts')).module

/**
 * Unpacks a project template. An existing project is overwritten, but keeps its signing keys and caches. Capacitor's own command
 * `cap add` isn't used, because it skips existing projects and always needs CocoaPods for iOS.
 */
function unpack(folder, template, made) {
  rmSync(`${folder}/${made}`, { recursive: true, force: true })
  mkdirSync(folder, { recursive: true })
  execFileSync('tar', ['-xzf', `${capacitor}/assets/${template}-template.tar.gz`, '-C', folder])
}

function dropSamples() {
  const source = 'android/app/src'
  const pictures = readdirSync(`${source}/main/res`).filter((name) => /^(drawable|mipmap)/.test(name))
  for (const sample of ['test', 'androidTest', 'main/java', ...pictures.map((name) => `main/res/${name}`)])
    rmSync(`${source}/${sample}`, { recursive: true })
  rmSync('ios/App/App/Assets.xcassets/Splash.imageset', { recursive: true })
}

function replaceInFile(file, replacements) {
  let text = readFileSync(file, 'utf8')
  for (const [from, to] of replacements) {
    if (text.split(from).length === 1)
      throw new Error(`Capacitor's template has changed: ${file} doesn't contain ${from}`)
    text = text.replaceAll(from, to)
  }
  writeFileSync(file, text)
}

/** Adds the push service to the Android and iOS projects. `pushKey` is the app's key at this service. */
function addPushService(pushKey) {
  cpSync('phone/push/android', 'android/app/src/main', { recursive: true })
  cpSync('phone/push/ios', 'ios/App', { recursive: true })
  for (const [file, replacements] of Object.entries(pushChanges(pushKey))) replaceInFile(file, replacements)
}

/** Creates the projects in android/ and ios/ from Capacitor's templates, the files in phone/ and the web build in dist/. */
export function makeProjects() {
  unpack('android', 'android', 'app/src')
  unpack('ios', 'ios-spm', 'App/App')
  dropSamples()
  for (const [file, replacements] of Object.entries(changes)) replaceInFile(file, replacements)
  cpSync('phone/androidApp', 'android/app/src/main', { recursive: true })
  cpSync('phone/iosApp', 'ios/App/App', { recursive: true })
  const { pushKey, appId } = readBuiltSettings()
  if (pushKey) addPushService(pushKey)
  // An app without an `appId` never installs updates itself. Google Play rejects such an app if it asks for the permission to
  // install updates.
  if (appId === '')
    replaceInFile('android/app/src/main/AndroidManifest.xml', [[/.*REQUEST_INSTALL_PACKAGES.*\n/g, '']])
  execFileSync(node, [`${capacitor}/bin/capacitor`, 'sync'], { stdio: 'inherit' })
}
