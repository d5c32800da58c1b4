import { App } from '@capacitor/app'
import { StatusBar, Style } from '@capacitor/status-bar'
import { watchEffect } from 'vue'
import { routeEntry, windowOptions } from '@/pages'
import { dismiss } from './dialogs'
import { back, canBack, currentRoute, topPage } from './router'

/** What the phone around the web view needs to know of the app. */
export async function startShell(): Promise<void> {
  void App.addListener('backButton', () => {
    if (dismiss()) return
    if (routeEntry(currentRoute()).meta.isQuit || !topPage.value || !canBack(topPage.value))
      void App.exitApp()
    else back()
  })

  watchEffect(() => {
    const light = windowOptions(currentRoute()).navigationBarTextStyle === 'white'
    void StatusBar.setStyle({ style: light ? Style.Dark : Style.Light })
  })

  // Older Android web views report no safe area on a phone without a notch.
  const { height = 0 } = await StatusBar.getInfo().catch(() => ({ height: 0 }))
  document.documentElement.style.setProperty('--safe-top', `max(env(safe-area-inset-top, 0px), ${height}px)`)
}
