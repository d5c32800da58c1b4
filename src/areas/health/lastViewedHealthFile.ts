import { storedRecord, storeValue } from '@/platform/storage'
import type { HealthFile } from './records/healthFile'

const basics = [
  ...(['id', 'userId', 'nickname', 'fileName', 'shopId', 'realName', 'sex', 'age', 'phone'] as const),
  ...(['birthday', 'height', 'weight', 'remark', 'avatar', 'self'] as const),
]

/**
 * Stores the viewed health file for the page that edits it. `clearPrivateRecords` deletes the stored file when the user signs
 * out.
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

/** Returns the id of the last viewed health file. The stored copy may be outdated, so the edit page loads the file again. */
export const lastViewedHealthFileId = (): string | undefined => storedRecord<HealthFile>('userForm')?.id
