import { hasInjectionContext, inject, provide } from 'vue'
import type { InjectionKey } from 'vue'
import { storeFiles, storedFiles } from '@/platform/storedFiles'

const folderKey: InjectionKey<string> = Symbol('unsent files')

/** Sets the folder in which a form stores files until they are uploaded. For forms that the user can leave and continue later. */
export function provideUnsentFilesFolder(folder: string): void {
  if (hasInjectionContext()) provide(folderKey, folder)
}

const useUnsentFilesFolder = () => (hasInjectionContext() ? inject(folderKey, undefined) : undefined)

interface UnsentFiles {
  read: () => Promise<File[]>
  /** Resolves to false if the phone has no space left. */
  keep: (files: readonly File[]) => Promise<boolean>
  /** Returns a text that identifies the file, also after it was stored and read again. */
  keyOf: (file: File) => string
}

/**
 * Returns functions to read and store the unsent files of a form field. Returns undefined if the form doesn't store unsent files.
 */
export function useUnsentFiles(fieldName: string | undefined): UnsentFiles | undefined {
  const folder = useUnsentFilesFolder()
  if (!folder || !fieldName) return undefined
  const path = `${folder}/${fieldName}`
  return {
    read: () => storedFiles(path),
    keep: (files) => storeFiles(path, files),
    keyOf: ({ name, size, lastModified }) => [path, name, size, lastModified].join('/'),
  }
}

/**
 * Returns a function that deletes the unsent files of a form field. Call it before the field is removed from the form, so that its
 * uploads are cancelled, too.
 */
export function useUnsentFilesRemoval(): (fieldName: string) => void {
  const folder = useUnsentFilesFolder()
  return (fieldName) => folder && void storeFiles(`${folder}/${fieldName}`, [])
}
