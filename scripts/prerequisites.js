import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import process from 'node:process'

const windows = process.platform === 'win32'

/** The command says itself what went wrong. */
function runCommand(command, ...args) {
  try {
    execFileSync(command, args, { stdio: 'inherit', shell: windows })
  } catch {
    process.exit(1)
  }
}

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Node ${process.versions.node} is too old: the app needs 20.19 or newer.`)
  process.exit(1)
}

/**
 * Returns whether every package of the lock file is installed in its version, according to npm's own list in node_modules.
 * Optional packages are ignored, because most of them are for other systems.
 */
function arePackagesInstalled() {
  const installedList = 'node_modules/.package-lock.json'
  if (!existsSync(installedList)) return false
  const [wanted, installed] = ['package-lock.json', installedList].map(
    (file) => JSON.parse(readFileSync(file, 'utf8')).packages,
  )
  return Object.entries(wanted).every(
    ([path, { version, optional }]) => path === '' || optional || installed[path]?.version === version,
  )
}

/** Installs the packages if some are missing or have another version. Uses only Node's own modules. */
export function installPackages() {
  if (arePackagesInstalled()) return
  console.log('Installing packages …')
  // `--include`: the user's npm settings, or NODE_ENV=production, may leave out packages that build the app.
  // `--loglevel=error`: hides the warning that Capacitor's command needs a newer Node. `npm run phone` fetches one itself.
  runCommand(
    'npm',
    'ci',
    '--include=dev',
    '--include=optional',
    '--no-audit',
    '--no-fund',
    '--loglevel=error',
  )
}

/** On the path, or where Macs and Windows install programs. */
const findProgram = (program) =>
  [
    ...(process.env.PATH ?? '').split(delimiter),
    '/Applications',
    ...['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].flatMap((name) => process.env[name] ?? []),
  ]
    .map((folder) => join(folder, program))
    .find(existsSync)

/** The first one is made for tests: it takes a quarter of the work. */
const browsers = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'Google Chrome.app/Contents/MacOS/Google Chrome',
  'Google/Chrome/Application/chrome.exe',
  'Microsoft/Edge/Application/msedge.exe',
]

export const findChromium = () => process.env.CHROMIUM || browsers.map(findProgram).find(Boolean)

/** The browser for the tests: the one that CHROMIUM names, an installed one, or Debian's. */
export function installBrowser() {
  const asRootOnDebian = process.getuid?.() === 0 && findProgram('apt-get')
  if (!findChromium() && asRootOnDebian) {
    console.log('Installing Chromium …')
    runCommand('apt-get', 'update', '-qq')
    runCommand(
      'apt-get',
      'install',
      '-y',
      '-qq',
      '--no-install-recommends',
      'chromium-headless-shell',
      'fonts-noto-cjk',
    )
  }
  const chromium = findChromium()
  if (!chromium) {
    console.error(
      'The tests need Chromium or Chrome: install one, or name it with CHROMIUM=/path/to/chromium.',
    )
    process.exit(1)
  }
  return chromium
}
