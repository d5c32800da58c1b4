import { isOn } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { deepCopy } from '@/common/json'
import { validateMobile } from '@/common/texts'
import type { SysUser } from '@/store/service'
import { toFileCombosPayload } from './answers'
import { ageInYears } from './healthFile'
import type { HealthFile, HealthFileTemplate } from './healthFile'

/** A file as its form holds it; a new one has no `id` yet. What nobody touches goes back as it came. */
export type HealthFileDraft = Omit<HealthFile, 'id'> & { id?: string }

/** A new file, about the user himself or somebody else. */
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
    // As text as long as nobody has chosen.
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

/** Whoever cares for a person later names him in what he writes down. */
export const validateHealthFile = ({ birthday, realName }: HealthFileDraft): FieldErrors => ({
  birthday: !birthday && '请选择您的生日',
  realName: !realName?.trim() && '请输入姓名',
})

/** A number becomes an account, and can't be changed afterwards. That of the user himself is as he has it. */
export function hasInvalidPhoneUnlessOwn({ phone, self }: HealthFileDraft): boolean {
  const typed = phone?.trim()
  return Boolean(typed) && !isOn(self) && !validateMobile(typed!)
}

/** The age of a child in its first year is 0. */
export const toHealthFilePayload = <Draft extends HealthFileDraft>(draft: Draft) => ({
  ...draft,
  age: ageInYears(draft.birthday),
  fileCombos: draft.fileCombos && toFileCombosPayload(draft.fileCombos, 'person'),
})
