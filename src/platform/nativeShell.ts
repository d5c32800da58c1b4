import { App } from '@capacitor/app'
import type { Photo } from '@capacitor/camera'
import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { Keyboard } from '@capacitor/keyboard'
import { StatusBar, Style } from '@capacitor/status-bar'
import { runBackHandler } from './dialogs'
import { keepInterruptedPhoto } from './interruption'
import { back, currentRoute, isStartPage } from './router'
import { platform } from './system'

/** Default text size of iPhones in pixels. */
const defaultTextSize = 17

/**
 * Adapts the app's text size to the setting of the iPhone, up to 150 %. Without this, iPhones would only enlarge texts in their
 * system font.
 */
function applySystemTextSize(): void {
  const text = document.createElement('span')
  text.style.font = '-apple-system-body'
  document.body.append(text)
  const size = parseFloat(getComputedStyle(text).fontSize)
  text.remove()
  const larger = Math.min(Math.max(size / defaultTextSize, 1), 1.5)
  document.documentElement.style.setProperty('--larger', String(larger))
}

/** Connects the phone's back button with the app and sets up the status bar. */
export async function setUpBackButtonAndSystemBars(): Promise<void> {
  void App.addListener('backButton', () => {
    if (runBackHandler()) return
    if (isStartPage(currentRoute())) void App.exitApp()
    else back()
  })

  void App.addListener('appRestoredResult', ({ pluginId, data }) => {
    const { webPath } = (data ?? {}) as Partial<Photo>
    if (pluginId === 'Camera' && webPath) keepInterruptedPhoto(webPath)
  })

  // All pages have a light background, even if the phone is in dark mode, so the status bar needs dark text. The plug-ins
  // StatusBar and SystemBars both reset the style when the phone changes to dark mode or another text size. So the style is set
  // in both.
  void StatusBar.setStyle({ style: Style.Light })
  void SystemBars.setStyle({ style: SystemBarsStyle.Light, bar: SystemBarType.StatusBar })

  if (platform === 'ios') {
    // The keyboard for amounts has no key to close it, so a bar with such a key is shown above the keyboard.
    void Keyboard.setAccessoryBarVisible({ isVisible: true })
    applySystemTextSize()
    void App.addListener('resume', applySystemTextSize)
  }

  // On phones without a notch, older Android web views report no space for the status bar, so its height is read from the phone.
  const { height = 0 } = await StatusBar.getInfo().catch(() => ({ height: 0 }))
  document.documentElement.style.setProperty('--safe-top', `max(env(safe-area-inset-top, 0px), ${height}px)`)
}
