import { computed, onMounted, onUnmounted, shallowReactive, shallowRef } from 'vue'
import type { ShallowRef } from 'vue'
import { uploadImg } from '@/api/uploads'
import { toast } from '@/platform/dialogs'
import { localFile } from '@/platform/http'
import type { LocalFile } from '@/platform/http'
import { keepUsablePictures } from '@/platform/keepUsablePictures'
import { choosePictures } from '@/platform/pictures'
import { scalePhotos } from '@/platform/scalePhotos'
import './richArea.css'
import {
  emptyHtml,
  cleanPastedHtml,
  htmlToText,
  isBlankElement,
  prepareForEditor,
  interceptLink,
} from './richText'
import './richText.css'

export interface RichText {
  html: string
  text: string
}

type Command = [name: string, value?: string]

/** Text formats with the browser commands that turn them on and off. */
const formats = {
  bold: { on: ['bold'], off: ['bold'] },
  italic: { on: ['italic'], off: ['italic'] },
  ins: { on: ['underline'], off: ['underline'] },
  header: { on: ['formatBlock', 'h2'], off: ['formatBlock', 'p'] },
  center: { on: ['justifyCenter'], off: ['justifyLeft'] },
  right: { on: ['justifyRight'], off: ['justifyLeft'] },
} satisfies Record<string, { on: Command; off: Command }>

export type Format = keyof typeof formats

const isOn = (format: Format) =>
  format === 'header'
    ? document.queryCommandValue('formatBlock') === 'h2'
    : document.queryCommandState(formats[format].on[0])

interface Options {
  html?: string | null
  placeholder: () => string
  /** Uploads a picture and returns its address. */
  send?: (file: LocalFile) => Promise<string>
}

/**
 * Turns an element into a text editor. Bind the returned `attributes` and `listeners` to the element. The user edits the given
 * HTML directly, so tables, styles and other content from other tools are kept.
 */
export function useRichText(
  area: Readonly<ShallowRef<HTMLElement | null>>,
  { html, placeholder, send = (file) => uploadImg(file, { loadingText: '正在上传中...' }) }: Options,
) {
  const given = prepareForEditor(html ?? '')
  /**
   * The editor's element. It is stored separately, because the text is read once more while the page closes, when `area` is
   * already null.
   */
  let content!: HTMLElement
  let changed = false
  const blank = shallowRef(false)
  /** Text formats at the cursor, e.g. bold. */
  const active = shallowReactive<Partial<Record<Format, boolean>>>({})
  /** Last position of the cursor in the editor. */
  let cursor: Range | undefined

  /** Returns the current text. If the user hasn't changed the text, the original HTML is returned. */
  const contents = (): RichText => ({
    html: changed ? given.read(content) : html || emptyHtml,
    text: content.innerText,
  })

  /** Returns the selected range if it is inside the editor. */
  function selected(): Range | undefined {
    const selection = getSelection()
    const range = selection?.rangeCount ? selection.getRangeAt(0) : undefined
    return range && content.contains(range.commonAncestorContainer) ? range : undefined
  }

  function followCursor() {
    const range = selected()
    if (!range) return
    cursor = range.cloneRange()
    for (const format of Object.keys(formats) as Format[]) active[format] = isOn(format)
  }

  function focus() {
    if (document.activeElement === content) return
    content.focus({ preventScroll: true })
    placeCursor()
  }

  /** Moves the cursor to its last position or, if there is none, to the end of the text. */
  function placeCursor() {
    const selection = getSelection()!
    if (cursor) {
      selection.removeAllRanges()
      selection.addRange(cursor)
    } else {
      selection.selectAllChildren(content)
      selection.collapseToEnd()
    }
  }

  /** Runs an editing command of the browser. The user can undo the change like typed text. */
  function run(command: string, value?: string) {
    focus()
    document.execCommand(command, false, value)
    followCursor()
  }

  function toggle(format: Format) {
    const [name, value]: Command = active[format] ? formats[format].off : formats[format].on
    run(name, value)
  }

  function insertPicture(link: string) {
    const picture = document.createElement('img')
    picture.src = link
    picture.alt = '图片'
    const elsewhere = document.activeElement
    run('insertHTML', picture.outerHTML)
    // If the user is typing in another field by now, the focus returns to that field.
    if (elsewhere !== content && elsewhere !== document.body) (elsewhere as HTMLElement | null)?.focus()
  }

  /** Uploads pictures in parallel, but inserts them in the selected order. */
  async function insertPictures(files: readonly LocalFile[]) {
    const sent = files.map((file) => send(file))
    const insert = async (link: Promise<string>, at: number) => {
      await Promise.allSettled(sent.slice(0, at + 1))
      const address = await link
      if (content.isConnected) insertPicture(address)
    }
    await Promise.all(sent.map(insert))
  }

  async function addPictures() {
    focus()
    await insertPictures(await choosePictures({ count: 9 }))
  }

  async function pastePictures(files: readonly File[]) {
    const scaled = await scalePhotos(await keepUsablePictures(files))
    await insertPictures(scaled.map(localFile))
  }

  function onInput() {
    changed = true
    blank.value = isBlankElement(content)
    // Backspace can delete the last paragraph. An empty paragraph is then added again, because new text should always be in a
    // paragraph.
    if (/^(<br>)?$/.test(content.innerHTML)) {
      content.innerHTML = emptyHtml
      getSelection()!.collapse(content.firstChild)
    }
  }

  function onPaste(event: ClipboardEvent) {
    const { files, types } = event.clipboardData!
    const pictures = [...files].filter(({ type }) => type.startsWith('image/'))
    const html = event.clipboardData!.getData('text/html')
    // Browsers and office programs copy a picture twice: as a file, and as HTML with an address that other computers often can't open.
    if (pictures.length && !htmlToText(html)) void pastePictures(pictures)
    else if (types.includes('text/html')) {
      run('insertHTML', cleanPastedHtml(html))
      if (html.includes('src="file:')) toast('文字中的图片无法粘贴，请逐张复制图片')
    }
    // The browser inserts plain text itself, with the correct line breaks.
    else return
    event.preventDefault()
  }

  onMounted(() => {
    content = area.value!
    content.innerHTML = given.html
    blank.value = isBlankElement(content)
    document.addEventListener('selectionchange', followCursor)
  })
  onUnmounted(() => document.removeEventListener('selectionchange', followCursor))

  return {
    active,
    contents,
    toggle,
    run,
    addPictures,
    attributes: computed(() => ({
      class: ['jin-area safe-html', { 'is-blank': blank.value }],
      contenteditable: 'true' as const,
      // Otherwise the browser's translation would be saved with the text.
      translate: 'no' as const,
      role: 'textbox',
      'aria-multiline': true,
      'aria-label': placeholder(),
      'aria-placeholder': placeholder(),
    })),
    listeners: {
      input: onInput,
      click(event: MouseEvent) {
        interceptLink(event)
        // A tap on a picture can leave the cursor outside the editor. The cursor is moved back, so that the typed text isn't lost.
        if (!selected()) placeCursor()
      },
      paste: onPaste,
      drop: (event: DragEvent) => event.preventDefault(),
      focus: () => void document.execCommand('defaultParagraphSeparator', false, 'p'),
    },
  }
}
