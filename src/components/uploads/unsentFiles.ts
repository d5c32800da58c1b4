import { hasInjectionContext, inject, provide } from 'vue'
import type { InjectionKey } from 'vue'
import { storeFiles, storedFiles } from '@/platform/storedFiles'

const folderKey: InjectionKey<string> = Symbol('unsent files')

/** For a form that can be left and found again: what could not be uploaded waits in this folder of the phone. */
export function provideUnsentFilesFolder(folder: string): void {
  if (hasInjectionContext()) provide(folderKey, folder)
}

/** The place of some uploads in the form around them, if that keeps them. */
export function useUnsentFiles(
  fieldName: string | undefined,
): { read: () => Promise<File[]>; keep: (files: readonly File[]) => Promise<unknown> } | undefined {
  const folder = hasInjectionContext() ? inject(folderKey, undefined) : undefined
  if (!folder || !fieldName) return undefined
  const path = `${folder}/${fieldName}`
  return { read: () => storedFiles(path), keep: (files) => storeFiles(path, files) }
}
