import { isLocale, setLocale } from '@/locales'
import { onShow } from '@/platform/router'
import { storedText } from '@/platform/storage'
import { getLangs } from '../api/languages'

/** Uses the tenant's language until the user has selected a language. */
export function useTenantLanguageUntilChosen(): void {
  onShow(async () => {
    if (storedText('langKey')) return
    const { code, data } = await getLangs()
    const wanted = data?.lans?.[0]?.value
    if (code === 0 && !storedText('langKey')) await setLocale(isLocale(wanted) ? wanted : 'zh-cn')
  })
}
