import { isOn } from '@/common/codes'
import { copyOf } from '@/common/json'
import { validateMobile } from '@/common/texts'
import type { SysUser } from '@/store/service'
import { finishedCombos } from './answers'
import { ageOf } from './customerFile'
import type { CustomerFile, FileTemplate } from './customerFile'

/** A file as its form holds it; a new one has no `id` yet. What nobody touches goes back as it came. */
export type FileDraft = Omit<CustomerFile, 'id'> & { id?: string }

/** A new file, about the user himself or somebody else. */
export function newFile(
  user: SysUser | undefined,
  { templateCode, fileCombos }: FileTemplate,
  owner: { isSelf: boolean; avatar: string },
): FileDraft {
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
    fileCombos: copyOf(fileCombos ?? []),
  }
}

/** Whoever cares for a person later names him in what he writes down. */
export const missingIn = ({ birthday, realName }: FileDraft) => ({
  birthday: !birthday && '请选择您的生日',
  realName: !realName?.trim() && '请输入姓名',
})

/** A number becomes an account, and can't be changed afterwards. That of the user himself is as he has it. */
export function isWrongPhone({ phone, self }: FileDraft): boolean {
  const typed = phone?.trim()
  return Boolean(typed) && !isOn(self) && !validateMobile(typed!)
}

/** The age of a child in its first year is 0. */
export const fileToSend = <Draft extends FileDraft>(draft: Draft) => ({
  ...draft,
  age: ageOf(draft.birthday),
  fileCombos: draft.fileCombos && finishedCombos(draft.fileCombos, 'person'),
})
