import { computed, reactive } from 'vue'
import type { Ref } from 'vue'
import { useSubmitBlock } from '@/components/forms/useValidation'
import type { LocalFile } from '@/platform/http'
import { useUploads } from './useUploads'
import type { SendFile } from './useUploads'

interface FileField {
  name: string
  /** What the user calls it: 视频, 音频 … */
  fileKind: string
  /** Stores a file, and says what has gone wrong. */
  send: SendFile
  /** The form is not kept waiting for what it does without. */
  isWanted?: () => boolean
}

/**
 * The one file of a form's field, by its address. It may take minutes to upload: the user fills in the rest meanwhile, and
 * `<UploadButton>` tells how far it is. What was there stays until another one is stored.
 */
export function useSingleUpload(
  address: Ref<string | null | undefined>,
  { name, fileKind, send, isWanted = () => true }: FileField,
) {
  const links = computed({
    get: () => [address.value ?? ''].filter(Boolean),
    set: ([link]) => (address.value = link ?? ''),
  })
  const { uploads, add, replace, retry } = useUploads(links, send, name)
  const upload = computed(() => uploads[0])
  const percent = computed(() => upload.value?.percent)
  const hasFailed = computed(() => Boolean(upload.value && percent.value === undefined && !upload.value.link))

  useSubmitBlock(() => {
    if (!isWanted()) return false
    if (percent.value !== undefined) return `${fileKind}正在上传，请稍候`
    return hasFailed.value && `${fileKind}没有上传成功，请重试`
  }, name)

  /** Resolves with whether it is stored. */
  async function take(file: LocalFile): Promise<boolean> {
    const failures = await (upload.value ? replace(upload.value, file) : add([file]))
    return !failures.length
  }

  return reactive({
    /** What there is to see: the file on this phone, or the stored one. */
    source: computed(() => upload.value?.file?.url ?? upload.value?.link),
    percent,
    hasFailed,
    take,
    retry: () => upload.value && retry(upload.value),
  })
}
