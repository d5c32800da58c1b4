import { showAlert } from '@/platform/dialogs'

export const showComingSoonDialog = (): Promise<boolean> =>
  showAlert('暂未上线，敬请期待', { confirmText: '知道了' })
