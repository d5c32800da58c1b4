import { showAlert } from '@/platform/dialogs'

/** The answer of what customers' files will have one day. */
export const showComingSoonDialog = (): Promise<boolean> =>
  showAlert('暂未上线，敬请期待', { confirmText: '知道了' })
