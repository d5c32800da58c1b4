import { appSettings } from '@/pages'
import { saveFile } from './files'
import { log } from './log'
import { storedRecord, clearStored, storeValue } from './storage'

/** A newer app than the installed one: the same web build, in a folder of the phone. */
interface UpdatePackage {
  version: number
  folder: 'updates/a' | 'updates/b'
  /** Starts with it that have not come as far as a page. */
  failures: number
}

const KEY = 'update_package'

const storedUpdate = () => storedRecord<UpdatePackage>(KEY)

let isRunning = false

/** The version of this very run. */
export const runningVersion = (): number =>
  Math.max(appSettings.versionCode, (isRunning && storedUpdate()?.version) || 0)

/** Whether this version has been installed and did not start. */
export const hasUpdateFailed = (version: number): boolean => !isRunning && storedUpdate()?.version === version

/** Writes a web build beside the one that may be running, for the next start. */
export async function storeUpdatePackage(version: number, files: Record<string, Uint8Array>): Promise<void> {
  const folder = storedUpdate()?.folder === 'updates/a' ? 'updates/b' : 'updates/a'
  await removeFolder(folder)
  for (const [name, bytes] of Object.entries(files))
    await saveFile('Library', `${folder}/${name}`, new Blob([bytes as BlobPart]))
  storeValue(KEY, { version, folder, failures: 0 } satisfies UpdatePackage)
}

/**
 * Goes on with the newest package, if there is one; this run of the app then ends here. The phone always begins with the
 * app as it was installed, which no package can damage, and gives up one that has failed twice.
 */
export async function switchToStoredUpdate(): Promise<boolean> {
  const found = storedUpdate()
  if (!found) return false
  try {
    const { WebView } = await import('@capacitor/core')
    isRunning = (await WebView.getServerBasePath()).path.endsWith(found.folder)
    if (isRunning) return false
    if (found.version <= appSettings.versionCode) {
      clearStored(KEY)
      await removeFolder('updates')
      return false
    }
    if (found.failures > 1) return false
    const { Directory, Filesystem } = await import('@capacitor/filesystem')
    const { uri } = await Filesystem.stat({ directory: Directory.Library, path: found.folder })
    storeValue(KEY, { ...found, failures: found.failures + 1 })
    await WebView.setServerBasePath({ path: decodeURI(new URL(uri).pathname).replace(/\/$/, '') })
    return true
  } catch (error) {
    log('packages', 'not entered', (error as Error).message)
    return false
  }
}

/** The package has come as far as a page. */
export function markUpdateAsWorking(): void {
  const found = storedUpdate()
  if (isRunning && found?.failures) storeValue(KEY, { ...found, failures: 0 })
}

async function removeFolder(path: string): Promise<void> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  // The first time there is none.
  await Filesystem.rmdir({ directory: Directory.Library, path, recursive: true }).catch(() => undefined)
}
