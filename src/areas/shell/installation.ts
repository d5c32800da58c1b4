import { config } from '@/config'
import { openDocument } from '@/platform/documents'
import { downloadFile, sendHttpRequest } from '@/platform/http'
import { storeUpdatePackage } from '@/platform/updatePackages'
import type { AppVersion } from './api/app'

/** Error during the installation of a release. The message is shown to the user. */
export class InstallError extends Error {}

const HOUR = 3_600_000

export async function downloadRelease(
  { downloadLink = '' }: AppVersion,
  options: { onProgress: (percent: number) => void; signal: AbortSignal },
): Promise<File> {
  if (!/^https:/i.test(downloadLink)) throw new InstallError('下载地址不安全，已停止升级')
  const file = await downloadFile({ url: downloadLink, timeout: HOUR, ...options }).catch(() => undefined)
  if (file?.statusCode !== 200) throw new InstallError('下载失败，请稍后重试')
  return file.content
}

/** Opens the downloaded installer. Android checks the publisher's signature and asks the user for confirmation. */
export function openInstaller(content: File): Promise<void> {
  const type = 'application/vnd.android.package-archive'
  return openDocument(new File([content], 'update.apk', { type }))
}

/**
 * Checks the signature of a downloaded web build (the app's pages and scripts) and stores the build for the next start of the
 * app.
 */
export async function verifyAndStoreWebBuild(
  content: File,
  { downloadLink, version }: AppVersion,
): Promise<void> {
  const { data: signature } = await sendHttpRequest<string>({ url: `${downloadLink}.sig`, parse: 'text' })
  const bytes = new Uint8Array(await content.arrayBuffer())
  const { unpackSignedPackage } = await import('@/common/signedPackage')
  const files = unpackSignedPackage(bytes, Number(version), signature, config.updateKey)
  if (!files) throw new InstallError('升级包未通过安全校验，已停止升级')
  if (!files['index.html']) throw new InstallError('升级包不完整，已停止升级')
  await storeUpdatePackage(Number(version), files)
}
