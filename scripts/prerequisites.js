import { execFileSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import process from 'node:process'

const windows = process.platform === 'win32'

/** Runs a command. If the command fails, ends the script without another message, because the command has already printed one. */
function runCommand(command, ...args) {
  try {
    execFileSync(command, args, { stdio: 'inherit', shell: windows })
  } catch {
    process.exit(1)
  }
}

const [major, minor] = process.versions.node.split('.').map(Number)
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Node ${process.versions.node} is too old. The app needs Node 20.19 or newer.`)
  process.exit(1)
}

/**
 * Returns whether all packages of the lock file are installed in the right version. Ignores optional packages, because most of
 * them are for other operating systems.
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

/**
 * Installs the npm packages if some are missing or outdated. This function can only use Node's own modules, because all packages
 * may be missing.
 */
export function installPackages() {
  if (arePackagesInstalled()) return
  console.log('Installing packages …')
  // `--include` installs development packages even if NODE_ENV=production or the user's npm settings exclude them.
  // `--loglevel=error` hides the warning that Capacitor needs a newer Node. `npm run phone` downloads that Node itself.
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

/** Returns the path of a program. Searches the folders in PATH and the usual folders of macOS and Windows. */
const findProgram = (program) =>
  [
    ...(process.env.PATH ?? '').split(delimiter),
    '/Applications',
    ...['ProgramFiles', 'ProgramFiles(x86)', 'LOCALAPPDATA'].flatMap((name) => process.env[name] ?? []),
  ]
    .map((folder) => join(folder, program))
    .find(existsSync)

/** Browsers that can run the tests. The first one is made for tests and needs only a quarter of the processor time. */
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

/** Returns the path of a browser for the tests. If there is none, installs Chromium, which only works as root on Debian. */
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
      'The tests need Chromium or Chrome. Install one, or set its path: CHROMIUM=/path/to/chromium npm test',
    )
    process.exit(1)
  }
  return chromium
}
