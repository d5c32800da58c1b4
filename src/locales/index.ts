import { shallowRef } from 'vue'
import { storedText } from '@/platform/storage'
import { messages as chinese } from './zh-cn'
import type { MessageKey, Messages } from './zh-cn'

export type { MessageKey } from './zh-cn'

/** Chinese comes with the app, English when it is first wanted. */
const i18nMessages = {
  'zh-cn': async (): Promise<Messages> => chinese,
  'en-gb': async (): Promise<Messages> => (await import('./en-gb')).messages,
}

export type Locale = keyof typeof i18nMessages

export const isLocale = (text: unknown): text is Locale => Object.hasOwn(i18nMessages, String(text))

const current = shallowRef<{ locale: Locale; messages: Messages }>({
  locale: 'zh-cn',
  messages: chinese,
})

export const currentLocale = (): Locale => current.value.locale

/** Changes the language; every text on screen that came from `t` is drawn anew. */
export async function setLocale(locale: Locale): Promise<void> {
  const messages = await i18nMessages[locale]()
  current.value = { locale, messages }
  document.documentElement.lang = locale === 'zh-cn' ? 'zh-CN' : 'en-GB'
}

/** The language that the user chose on the settings page; Chinese when there is none or its texts do not arrive. */
export async function restoreLocale(): Promise<void> {
  const chosen = storedText('langKey')
  if (isLocale(chosen)) await setLocale(chosen).catch(() => undefined)
}

/** The text of a key in the current language. */
export const t = (key: MessageKey): string => translateIfKey(key)

/** Like `t`, for keys that arrive as data. One without a text, or a label in place of a key, shows as it is. */
export const translateIfKey = (key: string): string => textIn(current.value.messages, key)

/** The same for pages that are Chinese in every language. */
export const inChinese = (key: string): string => textIn(chinese, key)

function textIn(messages: Record<string, string>, key: string): string {
  return Object.hasOwn(messages, key) ? messages[key]! : key
}
