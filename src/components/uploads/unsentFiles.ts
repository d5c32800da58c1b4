import { hasInjectionContext, inject, provide } from 'vue'
import type { InjectionKey } from 'vue'
import { storeFiles, storedFiles } from '@/platform/storedFiles'

const folderKey: InjectionKey<string> = Symbol('unsent files')

/** Sets the folder in which a form stores files until they are uploaded. For forms that the user can leave and continue later. */
export function provideUnsentFilesFolder(folder: string): void {
  if (hasInjectionContext()) provide(folderKey, folder)
}

/**
 * Returns functions to read and store the unsent files of a form field. Returns undefined if the form doesn't store unsent files.
 */
export function useUnsentFiles(
  fieldName: string | undefined,
): { read: () => Promise<File[]>; keep: (files: readonly File[]) => Promise<unknown> } | undefined {
  const folder = hasInjectionContext() ? inject(folderKey, undefined) : undefined
  if (!folder || !fieldName) return undefined
  const path = `${folder}/${fieldName}`
  return { read: () => storedFiles(path), keep: (files) => storeFiles(path, files) }
}
