import { createApp } from 'vue'
import { is } from '@/common/codes'
import { config } from '@/config'
import { leaveTo } from '@/platform/addresses'
import { log } from '@/platform/log'
import { hasFailed, runningVersion } from '@/platform/packages'
import { isNativeApp, platform } from '@/platform/system'
import { getUpdateApp } from './api/app'
import { installWay, isFrom, isNewer } from './records/release'

/** Offers the newest release, or installs it at once if it says so. */
export async function checkForUpdate(): Promise<void> {
  if (!config.appId) return
  const { data: release } = await getUpdateApp(platform === 'android' ? 1 : 2)
  if (!release || !isNewer(release, runningVersion())) return

  const link = release.downloadLink!
  const way = installWay(link, platform)
  if (way === 'installer' && !isFrom([new URL(config.basePath).host, ...config.installerHosts], link))
    return log('update', 'not offered: the installer is at a host that the settings do not name')

  // A browser opens no window by itself, and a package that did not start is not tried again without the user.
  const isForced = isNativeApp && is(release.forceUpdate, 1) && !hasFailed(Number(release.version))
  if (isForced && way === 'browser') return leaveTo(link)

  const { default: UpdateWindow } = await import('./components/UpdateWindow.vue')
  const place = document.getElementById('app')!.appendChild(document.createElement('div'))
  const shown = createApp(UpdateWindow, {
    release,
    isForced,
    onClose() {
      shown.unmount()
      place.remove()
    },
  })
  shown.mount(place)
}
