import { is, isEmpty, isOn } from '@/common/codes'
import type { Code } from '@/common/codes'
import { maskedPhone } from './healthFile'
import type { HealthFile, FileCombo } from './healthFile'

/** Whether a file is about the one who keeps it. */
export const isOwnFile = ({ self }: HealthFile): boolean => isOn(self)

/** What somebody keeps, his own file first. His account knows his sex better than that. */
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

/** What is known about the person, written like the other sections of his file. */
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
