import { appSettings } from '@/pages'
import { log } from './log'
import { saveFile } from './saveFile'
import { storedRecord, clearStored, storeValue } from './storage'

/** An update of the app's web files, stored in a folder of the phone. */
interface UpdatePackage {
  version: number
  folder: 'updates/a' | 'updates/b'
  /** How many times the app has started with this update without showing a page. */
  failures: number
}

const KEY = 'update_package'

const storedUpdate = () => storedRecord<UpdatePackage>(KEY)

let isRunning = false

/** Returns the version that is running: that of the installed app or of an update. */
export const runningVersion = (): number =>
  Math.max(appSettings.versionCode, (isRunning && storedUpdate()?.version) || 0)

/** Whether this version was downloaded but didn't start. */
export const hasUpdateFailed = (version: number): boolean => !isRunning && storedUpdate()?.version === version

/** Stores an update for the next start. The files of the running version stay unchanged. */
export async function storeUpdatePackage(version: number, files: Record<string, Uint8Array>): Promise<void> {
  const folder = storedUpdate()?.folder === 'updates/a' ? 'updates/b' : 'updates/a'
  await removeFolder(folder)
  for (const [name, bytes] of Object.entries(files))
    await saveFile('Library', `${folder}/${name}`, new Blob([bytes as BlobPart]))
  storeValue(KEY, { version, folder, failures: 0 } satisfies UpdatePackage)
}

/**
 * Switches to the stored update. Returns false if there is no update, or if the update has already failed twice.
 * The phone always starts the originally installed version of the app first, so a broken update can't prevent the start.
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

/** Records that the current update works, so that it no longer counts as failed. Call this when the first page is shown. */
export function markUpdateAsWorking(): void {
  const found = storedUpdate()
  if (isRunning && found?.failures) storeValue(KEY, { ...found, failures: 0 })
}

async function removeFolder(path: string): Promise<void> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem')
  // Before the first update, the folder doesn't exist, so the error is ignored.
  await Filesystem.rmdir({ directory: Directory.Library, path, recursive: true }).catch(() => undefined)
}
