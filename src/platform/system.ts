interface Bridge {
  getPlatform(): 'android' | 'ios' | 'web'
}

/** The phone's shell puts its bridge on the window before the app starts; a browser has none. */
const bridge = (globalThis as { Capacitor?: Bridge }).Capacitor

export const platform = bridge?.getPlatform() ?? 'web'

export const isNativeApp = platform !== 'web'
