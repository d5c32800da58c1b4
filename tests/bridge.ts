type Options = Record<string, unknown>

/**
 * The `window` of a simulated phone, with the native functions that the app calls. Its storage stays when the app loads again.
 */
export interface PhoneWindow {
  /** Names of the native functions that the app has called, in the form "<plug-in>.<method>". */
  asked: string[]
  /** Results of native functions, by "<plug-in>.<method>". All other functions return an empty result. */
  answers: Record<string, (options: Options) => unknown>
  /** Sends an event of a plug-in to the app. */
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
    Filesystem: ['writeFile', 'appendFile', 'deleteFile', 'rmdir', 'stat'],
    FileTransfer: ['uploadFile', 'addListener', 'removeListener'],
    Camera: ['getPhoto', 'pickImages'],
    FileOpener: ['open'],
    Share: ['share'],
    CapacitorBarcodeScanner: ['scanBarcode'],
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
