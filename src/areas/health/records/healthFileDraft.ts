import { isOn } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import { validateMobile } from '@/common/texts'
import type { SysUser } from '@/store/service'
import { toFileCombosPayload } from './answers'
import { ageInYears } from './healthFile'
import type { HealthFile, HealthFileTemplate } from './healthFile'

/** Form data of a health file. A new file has no `id`. */
export type HealthFileDraft = Omit<HealthFile, 'id'> & { id?: string }

/** Returns the form data of a new health file about the user or another person. */
export function newHealthFile(
  user: SysUser | undefined,
  { templateCode, fileCombos }: HealthFileTemplate,
  owner: { isSelf: boolean; avatar: string },
): HealthFileDraft {
  return {
    userId: user?.id,
    nickname: user?.nickName,
    fileName: '基本档案',
    shopId: '',
    realName: '',
    // 2: female. This preset value is text. If the user selects a value, the form stores a number instead.
    sex: '2',
    birthday: '',
    height: '',
    weight: '',
    phone: (owner.isSelf && user?.phone) || '',
    avatar: owner.avatar,
    remark: '',
    self: owner.isSelf ? 1 : 0,
    templateCode,
    fileCombos: deepCopy(fileCombos ?? []),
  }
}

/** Checks the required fields. The name is required, because records about the person contain it. */
export const validateHealthFile = ({ birthday, realName }: HealthFileDraft): FieldErrors => ({
  birthday: !birthday && '请选择您的生日',
  realName: !realName?.trim() && '请输入姓名',
})

/** Whether the phone number for a new health file is invalid. Always false for the user's own file. */
export function hasInvalidPhoneUnlessOwn({ phone, self }: HealthFileDraft): boolean {
  const typed = phone?.trim()
  return Boolean(typed) && !isOn(self) && !validateMobile(typed!)
}

/** Converts form data into the fields that are saved. The age is calculated from the birthday. */
export const toHealthFilePayload = <Draft extends HealthFileDraft>(draft: Draft) => ({
  ...draft,
  age: ageInYears(draft.birthday),
  fileCombos: draft.fileCombos && toFileCombosPayload(draft.fileCombos, 'person'),
})
