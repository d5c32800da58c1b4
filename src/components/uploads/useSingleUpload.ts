import { computed, reactive } from 'vue'
import { useSubmitBlock } from '@/components/forms/useValidation'
import type { LocalFile } from '@/platform/http'
import type { SendFile } from './transfers'
import { useUploads } from './useUploads'

interface FileField {
  name: string
  /** Name of the file type in messages, e.g. "视频". */
  fileKind: string
  /** Returns the URL of the stored file. Not needed if each upload adds a file to a list. */
  stored?: () => string | null | undefined
  /** Uploads the file. If the upload fails, tells the user. */
  send: SendFile
  /** Called when the file has been uploaded. */
  onStored: (link: string, file: File) => void
  /** Whether the form needs the file. If not, the form can be saved before the upload ends. */
  isWanted?: () => boolean
}

/**
 * Uploads the single file of a form field. An upload can take minutes, so the user can fill in other fields meanwhile.
 * `<UploadButton>` shows the progress. The previous file is kept until the new one is uploaded.
 */
export function useSingleUpload({
  name,
  fileKind,
  stored = () => undefined,
  send,
  onStored,
  isWanted = () => true,
}: FileField) {
  const links = computed({
    get: () => [stored() ?? ''].filter(Boolean),
    set: (all) => onStored(all.at(-1)!, upload.value!.file!.content),
  })
  const { uploads, add, retry, remove } = useUploads(links, send, name)
  /** The latest file. The previous file stays before it until the upload has succeeded. */
  const upload = computed(() => uploads.at(-1))
  const percent = computed(() => upload.value?.percent)
  const hasFailed = computed(() => Boolean(upload.value && percent.value === undefined && !upload.value.link))

  useSubmitBlock(() => {
    if (!isWanted()) return false
    if (percent.value !== undefined) return `${fileKind}正在上传，请稍候`
    return hasFailed.value && `${fileKind}没有上传成功，请重试或取消`
  }, name)

  /** Cancels a running upload, or discards a failed one. */
  function cancel() {
    if (upload.value && !upload.value.link) remove(upload.value)
  }

  /** Uploads the file. If the upload fails, the previous file stays, and the function resolves to false. */
  async function take(file: LocalFile): Promise<boolean> {
    cancel()
    const end = add([file])
    const added = upload.value!
    const failures = await end
    if (failures.length && stored()) remove(added)
    return !failures.length
  }

  return reactive({
    /** Address for the preview: the selected file on this phone, or the uploaded file. */
    source: computed(() => upload.value?.file?.url ?? upload.value?.link),
    fileName: computed(() => upload.value?.file?.content.name),
    percent,
    hasFailed,
    isTooLarge: computed(() => upload.value?.isTooLarge),
    take,
    retry: () => upload.value && retry(upload.value),
    cancel,
  })
}
