import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { maskedPhone } from './healthFile'
import type { HealthFile, FileCombo } from './healthFile'

/** Whether the health file is about the user who manages it. */
export const isOwnFile = ({ self }: HealthFile): boolean => isOn(self)

/**
 * Sorts the user's own health file first. The sex in this file is replaced with the sex from the user's account, which is more
 * reliable.
 */
export function sortOwnFileFirstAndSetSex(
  files: readonly HealthFile[],
  accountSex?: Code | null,
): HealthFile[] {
  const own = files
    .filter(isOwnFile)
    .map((file) => (isEmpty(accountSex) ? file : { ...file, sex: accountSex }))
  return [...own.reverse(), ...files.filter((file) => !isOwnFile(file))]
}

const withUnit = (size: Code | null | undefined, unit: string) => (size ? `${size} ${unit}` : '')

/** Returns the personal data in the form of a section, so that it is displayed like the other sections of the file. */
export function toBasicsCombo({ realName, sex, birthday, height, weight, phone }: HealthFile): FileCombo {
  const facts = {
    姓名: realName,
    性别: isEmpty(sex) ? '' : is(sex, 1) ? '男' : '女',
    生日: birthday,
    身高: withUnit(height, 'cm'),
    体重: withUnit(weight, 'kg'),
    手机号码: maskedPhone(phone),
  }
  return {
    name: '基本信息',
    fileFields: Object.entries(facts).map(([name, value]) => ({ name, type: 1, value })),
  }
}
