import type { AppVersion } from '../api/app'

/** Whether somebody who runs this version is offered the release. */
export const isNewer = ({ version, downloadLink }: AppVersion, running: number): boolean =>
  Boolean(downloadLink) && Number(version) > running

/** A package is the app's web build; an installer is a whole app; anything else is for the browser. */
export function installWay(
  link: string,
  platform: 'android' | 'ios' | 'web',
): 'package' | 'installer' | 'browser' {
  if (platform === 'web' || /\.html$/i.test(link)) return 'browser'
  if (/\.wgt$/i.test(link)) return 'package'
  return platform === 'android' ? 'installer' : 'browser'
}

/** Some releases are written with "\n" in place of line feeds. */
export const updateText = ({ updateContent }: AppVersion): string =>
  (updateContent ?? '').replaceAll('\\n', '\n')
