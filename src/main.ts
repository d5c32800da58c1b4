import { createApp } from 'vue'
import App from './App.vue'
import { getUserInfo, startLogin } from './areas/shell/start'
import { restoreLocale } from './locales'
import './look/tokens.css'
import './look/look.css'
import { Failure } from './platform/failure'
import { closeUpPhoneNumbers, dropBlanks, keepFieldInSight } from './platform/keyboard'
import { launched } from './platform/launch'
import { log, logFault } from './platform/log'
import { watchParts } from './platform/missingParts'
import { enterPackage } from './platform/packages'
import { startRouter } from './platform/router'
import { holdSecondTaps } from './platform/secondTaps'
import { restoreStorage } from './platform/storage'
import { isNativeApp } from './platform/system'

/**
 * The login and the language stand before the first page is created: a page opened by its address may need both at once.
 * This must not wait at the top level of the module: what it loads may need this module to have ended.
 */
async function start() {
  if (isNativeApp && (await enterPackage())) return
  watchParts()
  await restoreStorage().catch((error: Error) => log('start', 'storage not restored', error.message))
  const [isSignedIn] = await Promise.all([startLogin(), restoreLocale()])
  startRouter(isSignedIn ? undefined : 'pages/login/login')
  const app = createApp(App)
  // Pages hear of their own faults, but not of those that come after they have gone.
  app.config.errorHandler = (error) => takeNote(error)
  app.mount('#app')
  keepFieldInSight()
  closeUpPhoneNumbers()
  dropBlanks()
  holdSecondTaps()
  if (isSignedIn) void getUserInfo()
  void launched.then(async () => (await import('./areas/shell/afterLaunch')).afterLaunch())
  if (isNativeApp) (await import('./platform/shell')).startShell()
}

function takeNote(uncaught: unknown, event?: Event) {
  event?.preventDefault()
  // A caller that has nothing to put right after a failed request leaves it uncaught: the user has been told.
  if (!(uncaught instanceof Failure)) logFault('The app has failed.', uncaught)
}
addEventListener('unhandledrejection', (event) => takeNote(event.reason, event))
addEventListener('error', (event) => event.error && takeNote(event.error, event))

void start()
