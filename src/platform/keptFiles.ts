import { log } from './log'

const STORE = 'files'

const openDatabase = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const opening = indexedDB.open('kept', 1)
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE)
    opening.onsuccess = () => resolve(opening.result)
    opening.onerror = () => reject(opening.error)
  })

let database: Promise<IDBDatabase> | undefined

/** Nothing when the phone has no room, or keeps its database from the app. */
async function run<Result>(ask: (files: IDBObjectStore) => IDBRequest<Result>): Promise<Result | undefined> {
  try {
    const files = (await (database ??= openDatabase())).transaction(STORE, 'readwrite').objectStore(STORE)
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

/** Files that wait for a connection outlive the app. Names are paths: `forgetFiles` takes a folder with all that is in it. */
export const keepFiles = (path: string, files: readonly File[]) =>
  run<unknown>((kept): IDBRequest => (files.length ? kept.put([...files], path) : kept.delete(path)))

export const keptFiles = async (path: string): Promise<File[]> => (await run((kept) => kept.get(path))) ?? []

const allIn = (folder: string) => IDBKeyRange.bound(folder, `${folder}\uffff`)

export const hasFiles = async (folder: string) => Boolean(await run((kept) => kept.count(allIn(folder))))

export const forgetFiles = (folder: string) => run((kept) => kept.delete(allIn(folder)))

/** All that is not in folders that begin like one of these. */
export async function forgetOtherFiles(folders: readonly string[]): Promise<void> {
  const paths = (await run((kept) => kept.getAllKeys())) ?? []
  for (const path of paths)
    if (!folders.some((folder) => String(path).startsWith(folder))) await run((kept) => kept.delete(path))
}
