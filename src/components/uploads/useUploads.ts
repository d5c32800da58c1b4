import { onScopeDispose, shallowReactive, watch } from 'vue'
import type { Ref } from 'vue'
import { ReplyError } from '@/api/reply'
import { toastAfterCurrent } from '@/platform/dialogs'
import type { Failure } from '@/platform/failure'
import { localFile } from '@/platform/http'
import type { LocalFile } from '@/platform/http'
import { findTransfer, forgetTransfer, startTransfer } from './transfers'
import type { SendFile, Transfer } from './transfers'
import { useUnsentFiles } from './unsentFiles'

/**
 * A file, e.g. a picture, and its upload. `percent` is only set while the upload is running. After that, `link` is set if the
 * upload has succeeded.
 */
export interface Upload {
  readonly key: number
  file?: LocalFile
  link?: string
  transfer?: Transfer
  readonly percent?: number
  /** Whether the server has refused the file because of its size. */
  isTooLarge?: boolean
}

/** A picture as some records store it, with the back end's response to the upload. */
export interface StoredPicture {
  url?: string
  response?: { link?: string }
}

/**
 * Uploads files, e.g. pictures, and writes their addresses to `links`, in the order of the tiles. If the form stores unsent
 * files, new files are stored under `name` until they are uploaded, and appear again when the user reopens the form.
 */
export function useUploads(links: Ref<readonly string[]>, send: SendFile, name?: string) {
  const uploads = shallowReactive<Upload[]>([])
  let lastKey = 0
  const create = (content: Partial<Upload>) =>
    shallowReactive<Upload>({
      ...content,
      key: ++lastKey,
      get percent() {
        return this.transfer?.percent.value
      },
    })

  /** Returns the addresses of the uploaded pictures. Use this instead of `links`, which is updated slightly later. */
  const stored = () => uploads.flatMap(({ link }) => link ?? [])

  /** Removes the object URL of a selected file. The browser keeps the file in memory as long as the URL exists. */
  function release({ file }: Pick<Upload, 'file'>) {
    if (file) URL.revokeObjectURL(file.url)
  }

  const unsent = useUnsentFiles(name)

  /**
   * Replaces the pictures when the page passes another list, e.g. after its record has loaded. Running uploads continue. Failed
   * uploads only stay if the form stores unsent files, because other forms may now show another record.
   */
  function follow(list: readonly string[]) {
    if (JSON.stringify(list) === JSON.stringify(stored())) return
    const others = [...uploads]
    // Keeps the tiles of pictures that are still in the list, because they show the selected file without downloading it.
    const listed = list.map((link) => {
      const at = others.findIndex((upload) => upload.link === link)
      return at < 0 ? create({ link }) : others.splice(at, 1)[0]!
    })
    const waiting = others.filter(({ link, percent }) => !link && (unsent || percent !== undefined))
    uploads.splice(0, uploads.length, ...listed, ...waiting)
    others.filter((upload) => !waiting.includes(upload)).forEach(release)
  }
  // Some back ends send null instead of an empty list.
  watch(() => [...(links.value ?? [])], follow, { immediate: true })

  let isGone = false
  async function keepUnsent() {
    // After the user has left the form, the form can't save the addresses of uploaded pictures any more. So the pictures stay
    // stored on the phone, and appear again when the user reopens the form.
    if (isGone) return
    const waiting = uploads.filter(({ link, file, isTooLarge }) => file && !link && !isTooLarge)
    const isKept = await unsent?.keep(waiting.map(({ file }) => file!.content))
    if (isKept === false) toastAfterCurrent('手机存储空间不足，上传完成前请不要离开本页')
  }
  void unsent?.read().then((files) => {
    if (isGone) return
    const found = files.map((file) => create({ file: localFile(file) }))
    uploads.push(...found)
    for (const upload of found) {
      const running = findTransfer(unsent.keyOf(upload.file!.content))
      if (running) void run(upload, running)
    }
  })

  /** Uploads the picture, or waits for a running upload of it. */
  async function run(upload: Upload, running?: Transfer): Promise<Failure | undefined> {
    const key = unsent?.keyOf(upload.file!.content)
    const transfer = running ?? startTransfer(upload.file!, send, key)
    Object.assign(upload, { transfer, isTooLarge: undefined })
    try {
      upload.link = await transfer.link
      links.value = stored()
    } catch (failure) {
      if (failure instanceof ReplyError && failure.statusCode === 413) upload.isTooLarge = true
      return failure as Failure
    } finally {
      if (key && !isGone) forgetTransfer(key, transfer)
      upload.transfer = undefined
      keepUnsent()
    }
  }

  /** Uploads the pictures. Resolves to the errors of the failed uploads. To retry failed pictures, pass them again. */
  async function start(started: readonly Upload[]): Promise<Failure[]> {
    const failures = await Promise.all(started.map((upload) => run(upload)))
    return failures.filter((failure) => failure !== undefined)
  }

  function add(files: readonly LocalFile[]): Promise<Failure[]> {
    const added = files.map((file) => create({ file }))
    uploads.push(...added)
    keepUnsent()
    return start(added)
  }

  /** Replaces a picture. A stored picture stays in `links` until the new one is uploaded. */
  async function replace(upload: Upload, file: LocalFile): Promise<Failure[]> {
    const { file: before, link } = upload
    upload.file = file
    keepUnsent()
    const failures = await start([upload])
    const isRestored = Boolean(failures.length && link)
    if (isRestored) upload.file = before
    release({ file: isRestored ? file : before })
    return failures
  }

  /** Removes a picture. If its replacement is still being uploaded, only cancels the replacement. */
  function remove(upload: Upload) {
    const { transfer } = upload
    // If the user has reopened the form, identical files share an upload.
    const isShared = uploads.some((other) => other !== upload && other.transfer === transfer)
    if (!isShared) transfer?.cancel()
    if (transfer && upload.link) return
    const at = uploads.indexOf(upload)
    // The picture may already be gone, because the list can change while the user confirms the deletion.
    if (at < 0) return
    uploads.splice(at, 1)
    release(upload)
    if (upload.link) links.value = stored()
    keepUnsent()
  }

  function move(from: number, to: number) {
    uploads.splice(to, 0, ...uploads.splice(from, 1))
    links.value = stored()
    keepUnsent()
  }

  onScopeDispose(async () => {
    isGone = true
    uploads.forEach(release)
    // Without stored files, the user can't continue the form later, e.g. because he has discarded it. So its uploads are
    // cancelled.
    const running = uploads.flatMap(({ transfer }) => transfer ?? [])
    if (running.length && !(await unsent?.read())?.length) for (const { cancel } of running) cancel()
  })

  return { uploads, stored, add, retry: (upload: Upload) => start([upload]), replace, remove, move }
}
