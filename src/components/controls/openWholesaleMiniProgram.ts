import { unwrap } from '@/api/reply'
import { getWxApp } from '@/areas/shell/api/upms'
import { is } from '@/common/codes'
import { toast } from '@/platform/dialogs'
import { openMiniProgram } from '@/platform/miniPrograms'

/** Opens a page of the wholesale mall, where shops buy from the platform. Throws if the request for the mall's id fails. */
export async function openWholesaleMiniProgram(path: string): Promise<void> {
  const apps = await unwrap(getWxApp({ current: 1, size: 20, descs: 'create_time', appType: 1 }))
  const mall = apps?.records?.find(({ appMode }) => is(appMode, 2))
  if (mall?.id) openMiniProgram({ appId: mall.id, path })
  else toast('请配置批采小程序')
}
