export interface Account {
  username: string
  password: string
  phone: string
  /** Name of the user's role, e.g. "店员" (clerk). `type` is the code of the role. */
  kind: string
  type: string
  nickName: string
  /** The shops that the user can access, as indexes in the list of sample shops. The user belongs to the first one. */
  shops: number[]
}

let count = 0
const account = (
  type: string,
  kind: string,
  username: string,
  nickName: string,
  shops: number[],
): Account => ({
  username,
  password: '123456',
  phone: `138000000${String(++count).padStart(2, '0')}`,
  kind,
  type,
  nickName,
  shops,
})

export const initialAccounts = [
  account('1', '租户管理员', 'admin', '吴美玲', [0, 1, 2, 3, 4, 5, 6]),
  account('2', '店主', 'owner', '沈国强', [0]),
  account('3', '店员', 'clerk', '陈思思', [1]),
  account('4', '代理商', 'agent', '欧阳振华', [0, 2]),
  account('5', '司机', 'driver', '马秀芳', [0, 2]),
  account('6', '仓库', 'depot', '李想', [0]),
  account('7', '教师', 'teacher', '赵敏', [3]),
  account('8', '讲师', 'coach', '艾尔肯·买买提', [3]),
  account('9', '师傅', 'worker', '林秀英', [1]),
  account('2', '店主', 'site', '顾长风', [4, 5, 6]),
  account('6', '仓库', 'porter', '孙建军', [0]),
  account('2', '店主', 'salon', '许文静', [1]),
  account('3', '店员', 'stylist', '周子涵', [1]),
  account('3', '店员', 'trainer', '姚静怡', [3]),
  account('3', '店员', 'novice', '何雨桐', [1]),
  account('10', '助教', 'tutor', '苏晓棠', [3]),
]

/**
 * Accounts that are created after all other sample data. Add new accounts here and not to `initialAccounts`, because sample
 * records refer to the accounts in that list by position.
 */
export const lateAccounts = [
  account('2', '店主', 'caterer', '秦素芬', [2]),
  account('2', '店主', 'principal', '乔文远', [3]),
]

export const accounts = [...initialAccounts, ...lateAccounts]

/** SMS code that is valid for every phone number, because the local back end doesn't really send SMS. */
export const smsCode = '1234'
