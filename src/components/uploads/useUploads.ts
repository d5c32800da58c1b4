import { onScopeDispose, shallowReactive, watch } from 'vue'
import type { Ref } from 'vue'
import type { Failure } from '@/platform/failure'
import { localFile } from '@/platform/http'
import type { LocalFile } from '@/platform/http'
import { useUnsentFiles } from './unsentFiles'

/** One picture and its tile: on its way while it has a `percent`, else stored when it has a `link`, else it has failed. */
export interface Upload {
  readonly key: number
  file?: LocalFile
  link?: string
  percent?: number
}

/** A stored picture with the back end's answer to its upload, as some records hold it. */
export interface StoredPicture {
  url?: string
  response?: { link?: string }
}

export type SendFile = (
  file: LocalFile,
  options: { onProgress: (percent: number) => void },
) => Promise<string>

/**
 * Uploads pictures and keeps the addresses of the stored ones in `links`. They end in any order, and some fail: each
 * address stays with its tile, and the list follows the order of the tiles. In a form that keeps its files, those that could
 * not be sent are there again under the same name.
 */
export function useUploads(links: Ref<readonly string[]>, send: SendFile, name?: string) {
  const uploads = shallowReactive<Upload[]>([])
  let lastKey = 0
  const create = (content: Partial<Upload>) => shallowReactive<Upload>({ ...content, key: ++lastKey })

  /** The addresses as they stand now; `links` may follow a moment later. */
  const stored = () => uploads.flatMap(({ link }) => link ?? [])

  /** The browser keeps a chosen file as long as it has an address. */
  function release({ file }: Pick<Upload, 'file'>) {
    if (file) URL.revokeObjectURL(file.url)
  }

  /** The page may put another list in place, such as that of a record which arrives. */
  function follow(list: readonly string[]) {
    if (JSON.stringify(list) === JSON.stringify(stored())) return
    const onTheirWay = uploads.filter(({ link, percent }) => !link && percent !== undefined)
    const before = uploads.splice(0, uploads.length, ...list.map((link) => create({ link })), ...onTheirWay)
    before.filter((upload) => !onTheirWay.includes(upload)).forEach(release)
  }
  // Back ends have null for an empty list.
  watch(() => [...(links.value ?? [])], follow, { immediate: true })

  const unsent = useUnsentFiles(name)
  let isGone = false
  function keepUnsent() {
    // What arrives after the form was left is missing in its draft.
    if (!isGone) void unsent?.keep(uploads.flatMap(({ link, file }) => (link || !file ? [] : file.content)))
  }
  void unsent?.read().then((files) => uploads.push(...files.map((file) => create({ file: localFile(file) }))))

  async function run(upload: Upload): Promise<Failure | undefined> {
    upload.percent = 0
    try {
      upload.link = await send(upload.file!, { onProgress: (percent) => (upload.percent = percent) })
      links.value = stored()
    } catch (failure) {
      return failure as Failure
    } finally {
      upload.percent = undefined
      keepUnsent()
    }
  }

  /** Resolves with what has gone wrong; what has failed can be given to it again. */
  async function start(started: readonly Upload[]): Promise<Failure[]> {
    const failures = await Promise.all(started.map(run))
    return failures.filter((failure) => failure !== undefined)
  }

  function add(files: readonly LocalFile[]): Promise<Failure[]> {
    const added = files.map((file) => create({ file }))
    uploads.push(...added)
    keepUnsent()
    return start(added)
  }

  /** Another picture in the place of a stored one, which counts until the new one is stored, and still if that fails. */
  async function replace(upload: Upload, file: LocalFile): Promise<Failure[]> {
    const { file: before } = upload
    upload.file = file
    const failures = await start([upload])
    if (failures.length) upload.file = before
    release({ file: failures.length ? file : before })
    return failures
  }

  function remove(upload: Upload) {
    const at = uploads.indexOf(upload)
    // Another list may have come while the user was asked.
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

  onScopeDispose(() => {
    isGone = true
    uploads.forEach(release)
  })

  return { uploads, stored, add, retry: (upload: Upload) => start([upload]), replace, remove, move }
}
