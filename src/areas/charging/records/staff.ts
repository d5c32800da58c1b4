/*
 * Holds the form for a new employee, the choices for account state and department role, and the
 * check of the required fields.
 */
import type { FieldErrors } from '@/common/fieldErrors'
/** Form data of a new employee. */
export interface StaffDraft {
  /** URL of the profile picture. */
  logo?: string
  name: string
  password: string
  password2: string
  phone: string
  status: number
  /**
   * Missing until the user picks a role, whereas `status` starts as 1 (启用).
   */
  role?: number
  department: string
  currentPost: string
}

export const newStaff = (): StaffDraft => ({
  name: '',
  password: '',
  password2: '',
  phone: '',
  status: 1,
  department: '',
  currentPost: '',
})

export const accountStates = [
  { id: 1, name: '启用' },
  { id: 2, name: '停用' },
  { id: 0, name: '待审核' },
]

export const departmentRoles = [
  { id: 1, name: '部门1' },
  { id: 2, name: '部门2' },
]

/**
 * Department and post are optional. A role of 0 would count as missing, so role ids have to start
 * at 1 or higher.
 */
export const validateRequiredStaffFields = ({
  name,
  password,
  password2,
  phone,
  role,
}: StaffDraft): FieldErrors => ({
  name: !name && '请输入用户昵称',
  password: !password && '请设置密码',
  password2: !password2 && '请确认密码',
  phone: !phone && '请输入手机号码',
  role: !role && '请选择部门角色',
})
