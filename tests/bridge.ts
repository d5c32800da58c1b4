/** What a phone's shell puts on the window before the app starts, with a storage that outlives the web view's. */
export interface PhoneWindow {
  /** What the app has asked of the phone, as "<plug-in>.<method>". */
  asked: string[]
  pressBack: () => void
}

export function layBridge(kept: Record<string, string>) {
  const phone = window as unknown as PhoneWindow & { Capacitor: object }
  const methods = {
    Preferences: ['keys', 'get', 'set', 'remove'],
    SplashScreen: ['hide'],
    StatusBar: ['setStyle', 'getInfo'],
    App: ['exitApp', 'addListener'],
  }
  const answers: Record<string, (options: { key: string }) => object> = {
    'Preferences.keys': () => ({ keys: Object.keys(kept) }),
    'Preferences.get': ({ key }) => ({ value: kept[key] ?? null }),
    'StatusBar.getInfo': () => ({ height: 28 }),
  }
  phone.asked = []
  phone.Capacitor = {
    getPlatform: () => 'android',
    PluginHeaders: Object.entries(methods).map(([name, all]) => ({
      name,
      methods: all.map((method) => ({
        name: method,
        rtype: method === 'addListener' ? 'callback' : 'promise',
      })),
    })),
    async nativePromise(plugin: string, method: string, options: { key: string }) {
      phone.asked.push(`${plugin}.${method}`)
      return answers[`${plugin}.${method}`]?.(options) ?? {}
    },
    nativeCallback(_plugin: string, _method: string, { eventName }: { eventName: string }, hear: () => void) {
      if (eventName === 'backButton') phone.pressBack = hear
    },
  }
}
