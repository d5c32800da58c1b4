type Options = Record<string, unknown>

/** What a phone's shell puts on the window before the app starts, with a storage that outlives the web view's. */
export interface PhoneWindow {
  /** What the app has asked of the phone, as "<plug-in>.<method>". */
  asked: string[]
  /** What the phone answers, by the same names; nothing else does more than to resolve. */
  answers: Record<string, (options: Options) => unknown>
  /** Lets the app hear an event of a plug-in. */
  tell: (plugin: string, eventName: string, data?: object) => void
  pressBack: () => void
}

export function installPhoneBridge(kept: Record<string, string>) {
  const phone = window as unknown as PhoneWindow & { Capacitor: object }
  const methods = {
    Preferences: ['keys', 'get', 'set', 'remove'],
    SplashScreen: ['hide'],
    Keyboard: ['setAccessoryBarVisible'],
    StatusBar: ['setStyle', 'getInfo'],
    App: ['exitApp', 'addListener'],
    Haptics: ['vibrate'],
    PushService: ['start', 'setAlias', 'removeAlias', 'isStopped', 'resume', 'addListener'],
    Notices: ['checkPermissions', 'requestPermissions'],
    NativeSettings: ['openAndroid'],
    WebView: ['getServerBasePath', 'setServerBasePath'],
    Filesystem: ['writeFile', 'appendFile', 'rmdir', 'stat'],
    FileOpener: ['open'],
    Share: ['share'],
  }
  const listeners: Record<string, (data?: object) => void> = {}
  phone.asked = []
  phone.answers = {
    'Preferences.keys': () => ({ keys: Object.keys(kept) }),
    'Preferences.get': ({ key }) => ({ value: kept[key as string] ?? null }),
    'StatusBar.getInfo': () => ({ height: 28 }),
    'Notices.checkPermissions': () => ({ notices: 'granted' }),
    'WebView.getServerBasePath': () => ({ path: 'public' }),
  }
  phone.tell = (plugin, eventName, data) => listeners[`${plugin}.${eventName}`]!(data)
  phone.Capacitor = {
    getPlatform: () => 'android',
    PluginHeaders: Object.entries(methods).map(([name, all]) => ({
      name,
      methods: all.map((method) => ({
        name: method,
        rtype: method === 'addListener' ? 'callback' : 'promise',
      })),
    })),
    async nativePromise(plugin: string, method: string, options: Options) {
      phone.asked.push(`${plugin}.${method}`)
      return phone.answers[`${plugin}.${method}`]?.(options) ?? {}
    },
    nativeCallback(plugin: string, _method: string, { eventName }: Options, hear: () => void) {
      listeners[`${plugin}.${eventName as string}`] = hear
      if (eventName === 'backButton') phone.pressBack = hear
    },
  }
}
