import { createApp } from 'vue'
import { is } from '@/common/codes'
import { config } from '@/config'
import { openOutsideApp } from '@/platform/addresses'
import { log } from '@/platform/log'
import { isNativeApp, platform } from '@/platform/system'
import { hasUpdateFailed, runningVersion } from '@/platform/updatePackages'
import { getUpdateApp } from './api/app'
import { installMethod, isHttpsFromExactHost, isNewer } from './records/release'

/** Offers the latest release to the user. If the update is forced, it is installed immediately. */
export async function checkForUpdate(): Promise<void> {
  if (!config.appId) return
  const { data: release } = await getUpdateApp(platform === 'android' ? 1 : 2)
  if (!release || !isNewer(release, runningVersion())) return

  const link = release.downloadLink!
  const method = installMethod(link, platform, config.updateKey)
  if (!method) {
    if (isNativeApp) log('update', 'not offered: the setting updateKey is missing')
    return
  }
  if (
    method === 'installer' &&
    !isHttpsFromExactHost([new URL(config.basePath).host, ...config.installerHosts], link)
  )
    return log('update', 'not offered: the installer is at a host that the settings do not name')

  // In a browser, updates are never forced because browsers block windows that open without a tap. A release that failed to start
  // isn't installed again without asking the user.
  const isForced = isNativeApp && is(release.forceUpdate, 1) && !hasUpdateFailed(Number(release.version))
  if (isForced && method === 'browser') return openOutsideApp(link)

  const { default: UpdateWindow } = await import('./components/UpdateWindow.vue')
  const place = document.getElementById('app')!.appendChild(document.createElement('div'))
  const shown = createApp(UpdateWindow, {
    release,
    method,
    isForced,
    onClose() {
      shown.unmount()
      place.remove()
    },
  })
  shown.mount(place)
}
