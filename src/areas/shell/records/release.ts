import type { AppVersion } from '../api/app'

/** Whether somebody who runs this version is offered the release. */
export const isNewer = ({ version, downloadLink }: AppVersion, runningVersion: number): boolean =>
  Boolean(downloadLink) && Number(version) > runningVersion

/** A package is the app's web build; an installer is a whole app; anything else is for the browser. */
export function installMethod(
  link: string,
  platform: 'android' | 'ios' | 'web',
): 'package' | 'installer' | 'browser' {
  if (platform === 'web' || /\.html$/i.test(link)) return 'browser'
  if (/\.wgt$/i.test(link)) return 'package'
  return platform === 'android' ? 'installer' : 'browser'
}

/** Whether a release comes from one of these hosts. Android installs any app under the name of an update. */
export function isHttpsFromExactHost(hosts: readonly string[], link: string): boolean {
  const { protocol, host } = new URL(link)
  return protocol === 'https:' && hosts.includes(host)
}

/** Some releases are written with "\n" in place of line feeds. */
export const updateText = ({ updateContent }: AppVersion): string =>
  (updateContent ?? '').replaceAll('\\n', '\n')
