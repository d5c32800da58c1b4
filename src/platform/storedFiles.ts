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

/**
 * Opens a database transaction. iPhones can close the database while the app is in the background. After that, the page can't
 * open the database any more, but a hidden frame can.
 */
async function beginTransaction(): Promise<IDBTransaction> {
  const known = (database ??= openDatabase(indexedDB))
  try {
    return (await known).transaction(STORE, 'readwrite')
  } catch {
    // If several calls fail at the same time, only the first one opens the database again.
    if (database === known) database = openInOtherWindow()
    return (await database).transaction(STORE, 'readwrite')
  }
}

/** Runs a database request. Returns undefined if the request fails, e.g. because the phone has no space left. */
async function runRequest<Result>(
  ask: (files: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result | undefined> {
  try {
    const transaction = await beginTransaction()
    const request = ask(transaction.objectStore(STORE))
    return await new Promise((resolve, reject) => {
      // Browsers write files at the end of the transaction, so only then a full phone causes an error.
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => reject(new Error(transaction.error?.message))
    })
  } catch (error) {
    log('kept files', (error as Error).message)
    return undefined
  }
}

/**
 * Stores files that wait for a connection, so that they aren't lost when the app closes. `path` consists of a folder and a name.
 * `clearStoredFiles` deletes a whole folder. Resolves to false if the files couldn't be stored.
 */
export async function storeFiles(path: string, files: readonly File[]): Promise<boolean> {
  if (files.length) return Boolean(await runRequest((kept) => kept.put([...files], path)))
  await runRequest((kept) => kept.delete(path))
  return true
}

export async function storedFiles(path: string): Promise<File[]> {
  const files: File[] = (await runRequest((kept) => kept.get(path))) ?? []
  // `openInOtherWindow` reads files through a hidden frame. The phone's own HTTP functions would upload such files as text, so
  // they are copied.
  return files.map((file) => new File([file], file.name, file))
}

const pathsWithPrefix = (prefix: string) => IDBKeyRange.bound(prefix, `${prefix}\uffff`)

/** Whether there are files whose path has the given prefix. */
export const hasStoredFiles = async (prefix: string): Promise<boolean> =>
  Boolean(await runRequest((kept) => kept.count(pathsWithPrefix(prefix))))

export async function clearStoredFiles(folder: string): Promise<void> {
  await runRequest((kept) => kept.delete(pathsWithPrefix(`${folder}/`)))
}

/** Deletes all files, except those whose paths have one of the given prefixes. */
export async function clearStoredFilesExcept(prefixes: readonly string[]): Promise<void> {
  const paths = (await runRequest((kept) => kept.getAllKeys())) ?? []
  for (const path of paths)
    if (!prefixes.some((prefix) => String(path).startsWith(prefix)))
      await runRequest((kept) => kept.delete(path))
}
