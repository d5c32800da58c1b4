import { storedRecord, storeValue } from '@/platform/storage'
import type { HealthFile } from './records/healthFile'

const basics = [
  ...(['id', 'userId', 'nickname', 'fileName', 'shopId', 'realName', 'sex', 'age', 'phone'] as const),
  ...(['birthday', 'height', 'weight', 'remark', 'avatar', 'self'] as const),
]

/**
 * Hands the file that is being looked at to the page that edits it, each time it has been read. `clearPrivateRecords` ends that with
 * the login.
 */
export function storeLastViewedHealthFile(file: HealthFile): void {
  storeValue('userForm', {
    ...Object.fromEntries(basics.map((field) => [field, file[field]])),
    templateCode: null,
  })
  const sections = file.fileCombos ?? []
  storeValue(
    'sonCombos',
    sections.map(({ fileFields, ...combo }) => ({ ...combo, fileItems: fileFields ?? [] })),
  )
}

/** Whose file was looked at last. The page that edits it reads the file anew: here it may be as old as the last visit. */
export const lastViewedHealthFileId = (): string | undefined => storedRecord<HealthFile>('userForm')?.id
