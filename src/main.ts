import { createApp } from 'vue'
import App from './App.vue'
import { getUserInfo, startLogin } from './areas/shell/start'
import { startNoticePolling } from './components/page/noticePolling'
import { restoreLocale } from './locales'
import './look/tokens.css'
import './look/look.css'
import { toast } from './platform/dialogs'
import { Failure } from './platform/failure'
import { reopenInterruptedPage, storeInputInBackground } from './platform/interruption'
import { closeKeyboardWhenDone, keepFocusedFieldVisible } from './platform/keyboard'
import { firstPageShown } from './platform/launchScreen'
import { log, logError } from './platform/log'
import { offerRestartOnMissingChunks } from './platform/missingChunks'
import { switchToStoredUpdate } from './platform/updatePackages'
import { startRouter } from './platform/router'
import { installAccidentalTapFilter } from './platform/accidentalTaps'
import { handleScannedKeys } from './platform/scanner/scannedKeys'
import { restoreStorage } from './platform/storage'
import { hasMouse, isNativeApp } from './platform/system'
import { clearBlankFieldsOnChange, correctTexts } from './platform/textFields'

/**
 * Starts the app. Restores the login and the language first, because the first page can need both.
 * Don't await this function at the top level of this module. The function loads modules that import this module, so both would
 * wait for each other forever.
 */
async function start() {
  if (!('toWellFormed' in String.prototype)) await import('./platform/olderBrowsers')
  if (isNativeApp && (await switchToStoredUpdate())) return
  offerRestartOnMissingChunks()
  await restoreStorage().catch((error: Error) => log('start', 'storage not restored', error.message))
  const [login] = await Promise.all([startLogin(), restoreLocale()])
  const isSignedIn = login === 'stored login restored'
  startRouter(isSignedIn ? undefined : 'pages/login/login')
  const message = reopenInterruptedPage()
  if (message) toast(message, { time: 5000 })
  const app = createApp(App)
  // Vue calls this handler only for errors that no page has handled.
  app.config.errorHandler = (error) => logUncaught(error)
  app.mount('#app')
  keepFocusedFieldVisible()
  closeKeyboardWhenDone()
  correctTexts()
  clearBlankFieldsOnChange()
  installAccidentalTapFilter()
  handleScannedKeys()
  storeInputInBackground()
  startNoticePolling()
  if (hasMouse) void import('./platform/pc')
  if (isSignedIn) void getUserInfo()
  void firstPageShown.then(async () =>
    (
      await import('./areas/shell/checkNotificationPermissionAndUpdate')
    ).checkNotificationPermissionAndUpdate(),
  )
  if (isNativeApp) (await import('./platform/nativeShell')).setUpBackButtonAndSystemBars()
}

function logUncaught(uncaught: unknown, event?: Event) {
  event?.preventDefault()
  // Failed requests don't need to be logged: the user has already seen the error message.
  if (!(uncaught instanceof Failure)) logError('The app has failed.', uncaught)
}
addEventListener('unhandledrejection', (event) => logUncaught(event.reason, event))
addEventListener('error', (event) => event.error && logUncaught(event.error, event))

void start()
