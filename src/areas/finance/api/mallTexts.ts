import { storedText } from '@/platform/storage'

/**
 * Messages about requests to the consumer mall, the shop system for customers. Their language is stored separately from the app's
 * language.
 */
const texts = {
  'zh-Hans': {
    'api.Loading': '加载中',
    'api.Tips': '提示',
    'api.requestError': '接口请求出错，请检查手机网络',
    'api.serverMaintenance': '服务器维护中，请稍后再来',
    'api.notStarted': '503错误，服务未启动',
    'api.tryAgain': '网络正在开小差，请稍后再试',
    'api.cancel': '取消',
    'api.confirm': '确认',
    'api.error': '错误：',
  },
  'zh-Hant': {
    'api.Loading': '加載中',
    'api.Tips': '提示',
    'api.requestError': '介面請求出錯，請檢查手機網絡',
    'api.serverMaintenance': '服務器維護中，請稍後再來',
    'api.notStarted': '503錯誤，服務未啟動',
    'api.tryAgain': '網絡正在開小差，請稍後再試',
    'api.cancel': '取消',
    'api.confirm': '確認',
    'api.error': '錯誤：',
  },
  en: {
    'api.Loading': 'Loading',
    'api.Tips': 'Tips',
    'api.requestError': 'Interface request error, please check the mobile network',
    'api.serverMaintenance': 'The server is under maintenance, please come back later',
    'api.notStarted': '503 error, service not started',
    'api.tryAgain': 'The network is wandering, please try again later',
    'api.cancel': 'cancel',
    'api.confirm': 'confirm',
    'api.error': 'error:',
  },
}

export type MallTextKey = keyof (typeof texts)['en']

/** Returns a text in the stored language. If the language isn't supported, returns the key. */
export function translateMallText(key: MallTextKey): string {
  const language = storedText('lang') || 'zh-Hans'
  return (texts as Partial<Record<string, Record<MallTextKey, string>>>)[language]?.[key] ?? key
}
