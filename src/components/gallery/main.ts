import { createApp } from 'vue'
import { loginByPhone, sendCode } from '@/api/login'
import { signInWithToken } from '@/areas/shell/signIn'
import { startLogin } from '@/areas/shell/start'
import { restoreLocale } from '@/locales'
import '@/look/tokens.css'
import '@/look/look.css'
import { Failure } from '@/platform/failure'
import { startRouter } from '@/platform/router'
import GalleryPage from './GalleryPage.vue'

/** Signs in as the shop owner of the sample data, because uploads and lists need a user. */
async function signIn(phone = '13800000002', code = '1234') {
  await sendCode({ phone, type: 1 })
  await signInWithToken(await loginByPhone(phone, code))
}

addEventListener('unhandledrejection', (event) => event.reason instanceof Failure && event.preventDefault())

startRouter()
await restoreLocale()
if ((await startLogin()) === 'no valid login stored') await signIn()
createApp(GalleryPage).mount('#app')
