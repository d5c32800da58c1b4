import { copyOf } from '@/common/json'
import type { SysUser } from '@/store/service'
import { finishedCombos } from './answers'
import { ageOf } from './customerFile'
import type { CustomerFile, FileCombo, FileTemplate } from './customerFile'

/** A file as its form holds it. What the form doesn't show goes back as it came. */
export type FileDraft = Omit<CustomerFile, 'id'> & {
  id?: string
  realName: string
  sex: number | string
  birthday: string
  height: string | number
  weight: string | number
  phone: string
  avatar: string
  fileCombos: FileCombo[]
}

const texts = { realName: '', birthday: '', height: '', weight: '', phone: '', avatar: '' }

export function draftOf(file: CustomerFile): FileDraft {
  const { realName, birthday, height, weight, phone, avatar, sex, fileCombos } = file
  // Back ends have null for what is not known.
  const known = { realName, birthday, height, weight, phone, avatar }
  const filled = Object.entries(known).map(([field, value]) => [field, value ?? ''])
  return {
    ...file,
    ...(Object.fromEntries(filled) as typeof texts),
    sex: sex ?? 2,
    fileCombos: fileCombos ?? [],
  }
}

/** A new file, about the user himself or somebody else. */
export function newFile(
  user: SysUser | undefined,
  { templateCode, fileCombos }: FileTemplate,
  owner: { isSelf: boolean; avatar: string },
): FileDraft {
  return {
    ...texts,
    userId: user?.id,
    nickname: user?.nickName,
    fileName: '基本档案',
    shopId: '',
    // As text as long as nobody has chosen.
    sex: '2',
    phone: (owner.isSelf && user?.phone) || '',
    avatar: owner.avatar,
    remark: '',
    self: owner.isSelf ? 1 : 0,
    templateCode,
    fileCombos: copyOf(fileCombos ?? []),
  }
}

/** The age of a child in its first year is 0. */
export const fileToSend = <Draft extends FileDraft>(draft: Draft) => ({
  ...draft,
  age: ageOf(draft.birthday),
  fileCombos: finishedCombos(draft.fileCombos, 'person'),
})
