import { computed, onMounted, onUnmounted, shallowReactive, shallowRef } from 'vue'
import type { ShallowRef } from 'vue'
import { uploadImg } from '@/api/uploads'
import { localFile } from '@/platform/http'
import type { LocalFile } from '@/platform/http'
import { choosePictures } from '@/platform/pictures'
import './richArea.css'
import { emptyHtml, cleanPastedHtml, isBlankElement, prepareForEditor } from './richText'
import './richText.css'

export interface RichText {
  html: string
  text: string
}

type Command = [name: string, value?: string]

/** Each with the browser's command that turns it on, and the one that turns it off. */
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
  /** Stores a picture and answers with its address. */
  send?: (file: LocalFile) => Promise<string>
}

/**
 * Makes an editor of an element that takes `attributes` and `listeners`: it begins with `html`, and the user changes that in
 * place, so tables, styles and whatever else other tools have written stay.
 */
export function useRichText(
  area: Readonly<ShallowRef<HTMLElement | null>>,
  { html, placeholder, send = (file) => uploadImg(file, { loadingText: '正在上传中...' }) }: Options,
) {
  const given = prepareForEditor(html ?? '')
  /** Known to the last: it is left once more when its page goes. */
  let content!: HTMLElement
  let changed = false
  const blank = shallowRef(false)
  /** The formats where the cursor stands. */
  const active = shallowReactive<Partial<Record<Format, boolean>>>({})
  /** Where the cursor was when the user went elsewhere. */
  let cursor: Range | undefined

  /** What nobody has changed is handed over as it came. */
  const contents = (): RichText => ({
    html: changed ? given.read(content) : html || emptyHtml,
    text: content.innerText,
  })

  /** What is selected, if that is in the text. */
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

  /** Where it was, or at the end. */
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

  /** Does what the user could do by hand, so that it can be undone like typed text. */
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
    // Whoever types in another field by now goes on there.
    if (elsewhere !== content && elsewhere !== document.body) (elsewhere as HTMLElement | null)?.focus()
  }

  /** They stand as they were chosen: each is inserted once it is stored, and those before it are through. */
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

  function onInput() {
    changed = true
    blank.value = isBlankElement(content)
    // Backspace takes the last paragraph away, too, and what is typed next would stand in none.
    if (/^(<br>)?$/.test(content.innerHTML)) {
      content.innerHTML = emptyHtml
      getSelection()!.collapse(content.firstChild)
    }
  }

  function onPaste(event: ClipboardEvent) {
    const { files, types } = event.clipboardData!
    const pictures = [...files].filter(({ type }) => type.startsWith('image/'))
    if (types.includes('text/html'))
      run('insertHTML', cleanPastedHtml(event.clipboardData!.getData('text/html')))
    else if (pictures.length) void insertPictures(pictures.map(localFile))
    // The browser knows how to break plain text into lines.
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
      role: 'textbox',
      'aria-multiline': true,
      'aria-label': placeholder(),
      'aria-placeholder': placeholder(),
    })),
    listeners: {
      input: onInput,
      // A tap on a picture leaves the cursor in the field before, and what is typed would go nowhere.
      click: () => selected() || placeCursor(),
      paste: onPaste,
      drop: (event: DragEvent) => event.preventDefault(),
      focus: () => void document.execCommand('defaultParagraphSeparator', false, 'p'),
    },
  }
}
