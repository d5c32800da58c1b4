import { log } from './log'

const STORE = 'files'

const openDatabase = (databases: IDBFactory) =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const opening = databases.open('kept', 1)
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE)
    opening.onsuccess = () => resolve(opening.result)
    opening.onerror = () => reject(opening.error)
  })

let database: Promise<IDBDatabase> | undefined
let frame: HTMLIFrameElement | undefined

function openInOtherWindow(): Promise<IDBDatabase> {
  frame?.remove()
  frame = document.createElement('iframe')
  frame.hidden = true
  document.body.append(frame)
  return openDatabase(frame.contentWindow!.indexedDB)
}

/** An iPhone may end the database of a page that rests in the background. Only another window can open it then. */
async function beginTransaction(): Promise<IDBTransaction> {
  const known = (database ??= openDatabase(indexedDB))
  try {
    return (await known).transaction(STORE, 'readwrite')
  } catch {
    // Whoever has found out at the same time shares the new one.
    if (database === known) database = openInOtherWindow()
    return (await database).transaction(STORE, 'readwrite')
  }
}

/** Nothing when the phone has no room, or keeps its database from the app. */
async function runRequest<Result>(
  ask: (files: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result | undefined> {
  try {
    const files = (await beginTransaction()).objectStore(STORE)
    return await new Promise((resolve, reject) => {
      const request = ask(files)
      request.onsuccess = () => resolve(request.result)
      request.onerror = () => reject(request.error)
    })
  } catch (error) {
    log('kept files', (error as Error).message)
    return undefined
  }
}

/** Files that wait for a connection outlive the app. Names are paths: `clearStoredFiles` takes a folder with all that is in it. */
export const storeFiles = (path: string, files: readonly File[]): Promise<unknown> =>
  runRequest<unknown>((kept): IDBRequest => (files.length ? kept.put([...files], path) : kept.delete(path)))

export async function storedFiles(path: string): Promise<File[]> {
  const files: File[] = (await runRequest((kept) => kept.get(path))) ?? []
  // The phone would send those of another window as text.
  return files.map((file) => new File([file], file.name, file))
}

const keysInFolder = (folder: string) => IDBKeyRange.bound(folder, `${folder}\uffff`)

export const hasStoredFiles = async (folder: string): Promise<boolean> =>
  Boolean(await runRequest((kept) => kept.count(keysInFolder(folder))))

export async function clearStoredFiles(folder: string): Promise<void> {
  await runRequest((kept) => kept.delete(keysInFolder(folder)))
}

/** All that is not in folders that begin like one of these. */
export async function clearStoredFilesExcept(folders: readonly string[]): Promise<void> {
  const paths = (await runRequest((kept) => kept.getAllKeys())) ?? []
  for (const path of paths)
    if (!folders.some((folder) => String(path).startsWith(folder)))
      await runRequest((kept) => kept.delete(path))
}
