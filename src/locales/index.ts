import { shallowRef } from 'vue'
import { storedText } from '@/platform/storage'
import { messages as chinese } from './zh-cn'
import type { MessageKey, Messages } from './zh-cn'

export type { MessageKey } from './zh-cn'

/** Texts by language. The Chinese texts are part of the main bundle, the English texts are loaded when they are needed. */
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

/** Changes the language. Texts that were rendered with `t` change immediately. */
export async function setLocale(locale: Locale): Promise<void> {
  const messages = await i18nMessages[locale]()
  current.value = { locale, messages }
  document.documentElement.lang = locale === 'zh-cn' ? 'zh-CN' : 'en-GB'
}

/** Restores the language that the user has selected. Falls back to Chinese. */
export async function restoreLocale(): Promise<void> {
  const chosen = storedText('langKey')
  if (isLocale(chosen)) await setLocale(chosen).catch(() => undefined)
}

export const t = (key: MessageKey): string => translateIfKey(key)

/** Translates a text if it is the key of a translated text. Returns other texts unchanged, e.g. labels from the back end. */
export const translateIfKey = (key: string): string => textIn(current.value.messages, key)

/** Returns the Chinese text of a key. For pages that exist only in Chinese. */
export const inChinese = (key: string): string => textIn(chinese, key)

function textIn(messages: Record<string, string>, key: string): string {
  return Object.hasOwn(messages, key) ? messages[key]! : key
}
