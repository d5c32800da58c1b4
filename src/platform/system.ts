interface Bridge {
  getPlatform(): 'android' | 'ios' | 'web'
}

/**
 * Interface between the web page and the phone. The installed app adds this interface before the page starts. Undefined in a
 * browser.
 */
const bridge = (globalThis as { Capacitor?: Bridge }).Capacitor

export const platform = bridge?.getPlatform() ?? 'web'

export const isNativeApp = platform !== 'web'

/** Whether the user has a mouse or a touchpad, as at a PC. */
export const hasMouse = Boolean(globalThis.matchMedia?.('(hover: hover) and (pointer: fine)').matches)

/** Whether the app runs in the browser of WeChat or QQ on a phone. These browsers ignore links with `download`. */
export const ignoresDownloads =
  !hasMouse && /MicroMessenger|\bQQ\//.test(globalThis.navigator?.userAgent ?? '')
