import { confirm } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { requestNotificationPermission, openNotify } from '@/platform/notices'
import { platform } from '@/platform/system'
import { checkForUpdate } from './update'

/** Checks the notification permission and looks for a new release. The first page doesn't wait for these checks. */
export async function checkNotificationPermissionAndUpdate(): Promise<void> {
  await getQuanxian().catch((error: Error) => log('start', 'notices not checked', error.message))
  await checkForUpdate().catch((error: Error) => log('start', 'no word of a new version', error.message))
}

/** On Android, asks users who have turned off notifications to turn them on again. */
async function getQuanxian(): Promise<void> {
  if (platform !== 'android' || !(await requestNotificationPermission()).wasDenied) return
  if (await confirm('您还没有打开通知权限，请前往设置中打开', '去设置')) await openNotify()
}
