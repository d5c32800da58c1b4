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
import { createSamePageCheck } from './requestContext'

interface Options {
  /**
   * Text of the loading indicator that blocks the page. By default, there is no indicator if `onProgress` is set, because the
   * page then shows the progress itself.
   */
  loadingText?: string
  /** Whether to hide error messages, because the page shows errors itself. */
  quiet?: boolean
  onProgress?: (percent: number) => void
  /** Cancels the upload. The returned promise is then rejected without an error message. */
  signal?: AbortSignal
}

export type UploadFolder = 'user' | 'user/' | 'upLoadImg/' | 'material/' | 'apponit/'

interface UploadTarget {
  url: string
  headers?: Readonly<Record<string, string | number | undefined>>
  needsLogin?: boolean
  /** Returns the URL of the uploaded file. `answer` is the body of the response. */
  link: (answer: unknown) => string | undefined
}

/**
 * Throws an error if the file no longer exists. iPhones can delete a selected file after a while and would then upload an empty
 * one.
 */
export async function checkFileExists(file: File): Promise<void> {
  const first = await file
    .slice(0, 1)
    .arrayBuffer()
    .catch(() => undefined)
  if (!first?.byteLength) throw new ReplyError('手机上已没有这个文件，请重新选择')
}

/** Uploads a file and returns its URL. If the upload fails, shows the reason to the user and throws. */
async function uploadTo(
  file: LocalFile,
  { onProgress, loadingText = onProgress ? '' : t('public.Uploading'), quiet, signal }: Options,
  { url, headers, needsLogin, link }: UploadTarget,
): Promise<string> {
  const done = loadingText ? showLoading(loadingText) : unblockPage()
  const login = currentLoginNumber()
  const isSamePage = createSamePageCheck()
  try {
    const sendBy = async (token?: string | null) => {
      await checkFileExists(file.content)
      return uploadFile({
        file,
        url,
        headers: needsLogin ? { Authorization: `Bearer ${token}` } : headers,
        onProgress,
        signal,
      })
    }
    const answer = await (needsLogin ? withToken(sendBy) : sendBy())
    if (answer.statusCode === 413) throw new ReplyError('文件太大', answer.data, 413)
    const body = parseAnswer(answer.data)
    const address = link(body)
    if (!address) throw new ReplyError(messageIn(body), body, answer.statusCode)
    return address
  } catch (failure) {
    if (signal?.aborted) throw markAsShown(failure as Failure)
    // If another user has signed in meanwhile, an error message about the old upload would be confusing.
    if (quiet || login !== currentLoginNumber()) throw failure
    // Shows the back end's error message. Technical errors of the phone, e.g. a lost connection, get a readable text instead.
    const reason = failureText(failure, 'action')
    // Pages that show the progress also show failed files, so a user who has left such a page sees the failure when he returns.
    if (!onProgress || isSamePage()) toast(`${t('public.uploadFail')}：${reason}`)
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

/** Uploads a file, e.g. a picture or a voice note, as the signed-in user and returns its URL. */
export const uploadImg = (
  file: LocalFile,
  { dir = 'user/', ...options }: Options & { dir?: UploadFolder } = {},
): Promise<string> =>
  uploadTo(file, options, {
    url: `${config.basePath}/upms/file/upload?fileType=image&dir=${dir}`,
    needsLogin: true,
    link: readLink,
  })

/** Like `uploadImg`, but also works without a login. */
export const uploadWithoutLogin = (
  file: LocalFile,
  { dir = 'user', ...options }: Options & { dir?: UploadFolder } = {},
): Promise<string> =>
  uploadTo(file, options, {
    url: `${config.basePath}/upms/file/upload/open?fileType=image&dir=${dir}&system-id=0&tenantId=${getStoreId()}`,
    headers: { 'system-id': 0 },
    link: readLink,
  })
