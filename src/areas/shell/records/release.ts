import type { AppVersion } from '../api/app'

/** Whether a release can be downloaded and is newer than the running version. */
export const isNewer = ({ version, downloadLink }: AppVersion, runningVersion: number): boolean =>
  Boolean(downloadLink) && Number(version) > runningVersion

/**
 * How to install a release. package: the app installs a web build itself, installer: Android installs a complete app, browser:
 * the link is opened in the browser.
 */
export type InstallMethod = 'package' | 'installer' | 'browser'

/**
 * Returns how to install a release, or undefined if it can't be used here: only installed apps can use web builds, and they need
 * the `updateKey` to check the signature.
 */
export function installMethod(
  link: string,
  platform: 'android' | 'ios' | 'web',
  updateKey: string,
): InstallMethod | undefined {
  if (/\.wgt$/i.test(link)) return platform !== 'web' && updateKey ? 'package' : undefined
  return platform === 'android' && !/\.html$/i.test(link) ? 'installer' : 'browser'
}

/**
 * Whether a release is downloaded from one of the given hosts via HTTPS. This check is needed because Android would install any
 * app that is offered as an update.
 */
export function isHttpsFromExactHost(hosts: readonly string[], link: string): boolean {
  const { protocol, host } = new URL(link)
  return protocol === 'https:' && hosts.includes(host)
}

/** Returns the description of a release. Some descriptions contain escaped line breaks, which are replaced by real ones. */
export const updateText = ({ updateContent }: AppVersion): string =>
  (updateContent ?? '').replaceAll('\\n', '\n')
