import { showAlert } from '@/platform/dialogs'

/** Tells an applicant that the platform has to approve the new shop, and with which account he can then sign in. */
export const explainApproval = (account: string): Promise<boolean> =>
  showAlert(`平台审核通过后，请用${account}登录`, { title: '申请已提交' })
