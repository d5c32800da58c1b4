import { createApp } from 'vue'
import App from './App.vue'
import { getUserInfo, startLogin } from './areas/shell/start'
import { restoreLocale } from './locales'
import './look/tokens.css'
import './look/look.css'
import { Failure } from './platform/failure'
import {
  removeSpacesFromPhoneNumbers,
  clearBlankFieldsOnChange,
  keepFocusedFieldVisible,
} from './platform/keyboard'
import { firstPageShown } from './platform/launchScreen'
import { log, logError } from './platform/log'
import { offerRestartOnMissingChunks } from './platform/missingChunks'
import { switchToStoredUpdate } from './platform/updatePackages'
import { startRouter } from './platform/router'
import { installAccidentalTapFilter } from './platform/accidentalTaps'
import { restoreStorage } from './platform/storage'
import { isNativeApp } from './platform/system'

/**
 * The login and the language stand before the first page is created: a page opened by its address may need both at once.
 * This must not wait at the top level of the module: what it loads may need this module to have ended.
 */
async function start() {
  if (isNativeApp && (await switchToStoredUpdate())) return
  offerRestartOnMissingChunks()
  await restoreStorage().catch((error: Error) => log('start', 'storage not restored', error.message))
  const [login] = await Promise.all([startLogin(), restoreLocale()])
  const isSignedIn = login === 'stored login restored'
  startRouter(isSignedIn ? undefined : 'pages/login/login')
  const app = createApp(App)
  // Pages hear of their own faults, but not of those that come after they have gone.
  app.config.errorHandler = (error) => logUncaught(error)
  app.mount('#app')
  keepFocusedFieldVisible()
  removeSpacesFromPhoneNumbers()
  clearBlankFieldsOnChange()
  installAccidentalTapFilter()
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
  // A caller that has nothing to put right after a failed request leaves it uncaught: the user has been told.
  if (!(uncaught instanceof Failure)) logError('The app has failed.', uncaught)
}
addEventListener('unhandledrejection', (event) => logUncaught(event.reason, event))
addEventListener('error', (event) => event.error && logUncaught(event.error, event))

void start()
