import { isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import type { CustomerFile } from './customerFile'

/** Whether a file is about the one who keeps it. */
export const isOwn = ({ self }: CustomerFile): boolean => isOn(self)

/** What somebody keeps, his own file first. His account knows his `sex` better than that. */
export function keptFiles(files: readonly CustomerFile[], sex?: Code | null): CustomerFile[] {
  const own = files.filter(isOwn).map((file) => (isEmpty(sex) ? file : { ...file, sex }))
  return [...own.reverse(), ...files.filter((file) => !isOwn(file))]
}

/** A phone number as others may see it. */
export const hiddenPhone = (phone?: string | null): string =>
  phone ? `${phone.slice(0, 3)}****${phone.slice(7)}` : ''
