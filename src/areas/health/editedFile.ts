import { readRecord, write } from '@/platform/storage'
import type { CustomerFile, FileCombo, FileField } from './records/customerFile'

const basics = [
  ...(['id', 'userId', 'nickname', 'fileName', 'shopId', 'realName', 'sex', 'age', 'phone'] as const),
  ...(['birthday', 'height', 'weight', 'remark', 'avatar', 'self'] as const),
]

/** A section as it is handed over. */
type Section = Omit<FileCombo, 'fileFields'> & { fileItems: FileField[] }

const sectionsOf = (combos: readonly FileCombo[] | null | undefined): Section[] =>
  (combos ?? []).map(({ fileFields, ...combo }) => ({ ...combo, fileItems: fileFields ?? [] }))

/**
 * Hands the file that is being looked at to the page that edits it, each time it has been read. `forgetPrivate` ends that with
 * the login.
 */
export function keepEditedFile(file: CustomerFile): void {
  write('userForm', {
    ...Object.fromEntries(basics.map((field) => [field, file[field]])),
    templateCode: null,
  })
  write('sonCombos', sectionsOf(file.fileCombos))
}

/** Whose file was looked at last. The page that edits it reads the file anew: here it may be as old as the last visit. */
export const editedFileId = () => readRecord<CustomerFile>('userForm')?.id
