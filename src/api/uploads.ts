import { parseJsonWithLongIds } from '@/common/json'
import { config } from '@/config'
import { t } from '@/locales'
import { showLoading, unblockPage, toast } from '@/platform/dialogs'
import { markAsShown } from '@/platform/failure'
import type { Failure } from '@/platform/failure'
import { uploadFile } from '@/platform/http'
import type { LocalFile } from '@/platform/http'
import { currentLoginNumber } from '@/store/service'
import { withToken } from './clients/renewal'
import { getStoreId } from './clients/signed'
import { failureText, ReplyError, messageIn } from './reply'

interface Options {
  /** An empty one shows no indicator, for a page that draws the progress itself. */
  loadingText?: string
  /** For a page that shows by itself what has failed. */
  quiet?: boolean
  onProgress?: (percent: number) => void
}

/** Where the REST back end puts a file. */
export type UploadFolder = 'user' | 'user/' | 'upLoadImg/' | 'material/' | 'apponit/'

interface UploadTarget {
  url: string
  headers?: Readonly<Record<string, string | number | undefined>>
  /** Only whoever is signed in may. */
  needsLogin?: boolean
  /** Where the answer holds the address of the stored file. */
  link: (answer: unknown) => string | undefined
}

/** An iPhone may have lost what was chosen a while ago, and would send an empty file in its place. */
export async function checkFileExists(file: File): Promise<void> {
  const first = await file
    .slice(0, 1)
    .arrayBuffer()
    .catch(() => undefined)
  if (!first?.byteLength) throw new ReplyError('手机上已没有这个文件，请重新选择')
}

/** Sends a file and hands over the address under which it is stored. A failure has been shown when it fails. */
async function uploadTo(
  file: LocalFile,
  { loadingText = t('public.Uploading'), quiet, onProgress }: Options,
  { url, headers, needsLogin, link }: UploadTarget,
): Promise<string> {
  const done = loadingText ? showLoading(loadingText) : unblockPage()
  const login = currentLoginNumber()
  try {
    const sendBy = async (token?: string | null) => {
      await checkFileExists(file.content)
      return uploadFile({
        file,
        url,
        headers: needsLogin ? { Authorization: `Bearer ${token}` } : headers,
        onProgress,
      })
    }
    const answer = await (needsLogin ? withToken(sendBy) : sendBy())
    const body = parseAnswer(answer.data)
    const address = link(body)
    if (!address) throw new ReplyError(messageIn(body), body, answer.statusCode)
    return address
  } catch (failure) {
    // Whoever has signed in since knows nothing of it.
    if (quiet || login !== currentLoginNumber()) throw failure
    // The back end's own word; what a phone says to a lost connection nobody could read.
    toast(
      t('public.uploadFail') +
        (failure instanceof ReplyError ? failure.message : failureText(failure, 'action')),
    )
    throw markAsShown(failure as Failure)
  } finally {
    done()
  }
}

function parseAnswer(text: string): unknown {
  try {
    return parseJsonWithLongIds(text)
  } catch {
    return undefined
  }
}

const readLink = (answer: unknown) => (answer as { link?: string } | undefined)?.link

/** For whoever is signed in. */
export const uploadImg = (
  file: LocalFile,
  { dir = 'user/', ...options }: Options & { dir?: UploadFolder } = {},
): Promise<string> =>
  uploadTo(file, options, {
    url: `${config.basePath}/upms/file/upload?fileType=image&dir=${dir}`,
    needsLogin: true,
    link: readLink,
  })

/** For pages that are open without a login. */
export const uploadWithoutLogin = (
  file: LocalFile,
  { dir = 'user', ...options }: Options & { dir?: UploadFolder } = {},
): Promise<string> =>
  uploadTo(file, options, {
    url: `${config.basePath}/upms/file/upload/open?fileType=image&dir=${dir}&system-id=0&tenantId=${getStoreId()}`,
    headers: { 'system-id': 0 },
    link: readLink,
  })
