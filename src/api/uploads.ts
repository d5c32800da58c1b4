import { readJson } from '@/common/json'
import { config } from '@/config'
import { t } from '@/locales'
import { loading, releasePage, toast } from '@/platform/dialogs'
import { told } from '@/platform/failure'
import type { Failure } from '@/platform/failure'
import { upload } from '@/platform/http'
import type { LocalFile } from '@/platform/http'
import { currentLogin } from '@/store/service'
import { withToken } from './clients/renewal'
import { getStoreId } from './clients/signed'
import { reasonOf, Refused, messageIn } from './reply'

interface Options {
  /** An empty one shows no indicator, for a page that draws the progress itself. */
  loadingText?: string
  /** For a page that shows by itself what has failed. */
  quiet?: boolean
  onProgress?: (percent: number) => void
}

/** Where the REST back end puts a file. */
export type Folder = 'user' | 'user/' | 'upLoadImg/' | 'material/' | 'apponit/'

interface Road {
  url: string
  headers?: Readonly<Record<string, string | number | undefined>>
  /** Only whoever is signed in may. */
  needsLogin?: boolean
  /** Where the answer holds the address of the stored file. */
  link: (answer: unknown) => string | undefined
}

/** An iPhone may have lost what was chosen a while ago, and would send an empty file in its place. */
export async function checkFile(file: File): Promise<void> {
  const first = await file
    .slice(0, 1)
    .arrayBuffer()
    .catch(() => undefined)
  if (!first?.byteLength) throw new Refused('手机上已没有这个文件，请重新选择')
}

/** Sends a file and hands over the address under which it is stored. A failure has been shown when it fails. */
async function store(
  file: LocalFile,
  { loadingText = t('public.Uploading'), quiet, onProgress }: Options,
  { url, headers, needsLogin, link }: Road,
): Promise<string> {
  const done = loadingText ? loading(loadingText) : releasePage()
  const login = currentLogin()
  try {
    const sendBy = async (token?: string | null) => {
      await checkFile(file.content)
      return upload({
        file,
        url,
        headers: needsLogin ? { Authorization: `Bearer ${token}` } : headers,
        onProgress,
      })
    }
    const answer = await (needsLogin ? withToken(sendBy) : sendBy())
    const body = readAnswer(answer.data)
    const address = link(body)
    if (!address) throw new Refused(messageIn(body), body, answer.statusCode)
    return address
  } catch (failure) {
    // Whoever has signed in since knows nothing of it.
    if (quiet || login !== currentLogin()) throw failure
    // The back end's own word; what a phone says to a lost connection nobody could read.
    toast(
      t('public.uploadFail') + (failure instanceof Refused ? failure.message : reasonOf(failure, 'action')),
    )
    throw told(failure as Failure)
  } finally {
    done()
  }
}

function readAnswer(text: string): unknown {
  try {
    return readJson(text)
  } catch {
    return undefined
  }
}

const linkOf = (answer: unknown) => (answer as { link?: string } | undefined)?.link

/** For whoever is signed in. */
export const uploadImg = (file: LocalFile, { dir = 'user/', ...options }: Options & { dir?: Folder } = {}) =>
  store(file, options, {
    url: `${config.basePath}/upms/file/upload?fileType=image&dir=${dir}`,
    needsLogin: true,
    link: linkOf,
  })

/** For pages that are open without a login. */
export const uploadOpen = (file: LocalFile, { dir = 'user', ...options }: Options & { dir?: Folder } = {}) =>
  store(file, options, {
    url: `${config.basePath}/upms/file/upload/open?fileType=image&dir=${dir}&system-id=0&tenantId=${getStoreId()}`,
    headers: { 'system-id': 0 },
    link: linkOf,
  })
