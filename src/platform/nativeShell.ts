import { App } from '@capacitor/app'
import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { Keyboard } from '@capacitor/keyboard'
import { StatusBar, Style } from '@capacitor/status-bar'
import { watchEffect } from 'vue'
import { routeTableEntry, windowOptions } from '@/pages'
import { runBackHandler } from './dialogs'
import { back, canGoBack, currentRoute, topPage } from './router'
import { platform } from './system'

/** The size of running text on an iPhone whose owner has not chosen another. */
const defaultTextSize = 17

/** An iPhone enlarges a font of its own only: the app's sizes grow with it, as far as its pages have room. */
function applySystemTextSize(): void {
  const text = document.createElement('span')
  text.style.font = '-apple-system-body'
  document.body.append(text)
  const size = parseFloat(getComputedStyle(text).fontSize)
  text.remove()
  const larger = Math.min(Math.max(size / defaultTextSize, 1), 1.5)
  document.documentElement.style.setProperty('--larger', String(larger))
}

/** What the phone around the web view needs to know of the app. */
export async function setUpBackButtonAndSystemBars(): Promise<void> {
  void App.addListener('backButton', () => {
    if (runBackHandler()) return
    if (routeTableEntry(currentRoute()).meta.isQuit || !topPage.value || !canGoBack(topPage.value))
      void App.exitApp()
    else back()
  })

  watchEffect(() => {
    const light = windowOptions(currentRoute()).navigationBarTextStyle === 'white'
    void StatusBar.setStyle({ style: light ? Style.Dark : Style.Light })
    // Each of the two sets its own style again when the phone turns dark or larger.
    const style = light ? SystemBarsStyle.Dark : SystemBarsStyle.Light
    void SystemBars.setStyle({ style, bar: SystemBarType.StatusBar })
  })

  if (platform === 'ios') {
    // The keys for amounts have none that closes them.
    void Keyboard.setAccessoryBarVisible({ isVisible: true })
    applySystemTextSize()
    void App.addListener('resume', applySystemTextSize)
  }

  // Older Android web views report no safe area on a phone without a notch.
  const { height = 0 } = await StatusBar.getInfo().catch(() => ({ height: 0 }))
  document.documentElement.style.setProperty('--safe-top', `max(env(safe-area-inset-top, 0px), ${height}px)`)
}
