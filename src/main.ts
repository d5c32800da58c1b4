import { createApp } from 'vue'
import App from './App.vue'
import { restoreLocale } from './locales'
import './look/tokens.css'
import './look/look.css'
import { Failure } from './platform/failure'
import { log } from './platform/log'
import { startRouter } from './platform/router'
import { restoreStorage } from './platform/storage'
import { onPhone } from './platform/system'
import { restoreAccessToken } from './store/service'

/**
 * The login and the language stand before the first page is created: a page opened by its address may need both at once.
 * This must not wait at the top level of the module: what it loads may need this module to have ended.
 */
async function start() {
  await restoreStorage().catch((error: Error) => log('start', 'storage not restored', error.message))
  restoreAccessToken()
  await restoreLocale()
  startRouter()
  createApp(App).mount('#app')
  if (onPhone) (await import('./platform/shell')).startShell()
}

// A caller that has nothing to put right after a failed request leaves it uncaught: the user has been told.
addEventListener('unhandledrejection', (event) => event.reason instanceof Failure && event.preventDefault())

void start()
