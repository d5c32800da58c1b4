import { shallowReactive } from 'vue'
import { t } from '@/locales'

export interface Toast {
  text: string
  icon: 'success' | 'fail' | 'busy' | 'none'
  place: 'top' | 'middle' | 'bottom'
}

export interface Modal {
  title: string
  content: string
  confirmText: string
  /** Empty for a message that can only be taken note of. */
  cancelText: string
}

export interface Sheet {
  title: string
  choices: readonly string[]
  arePaymentMethods?: boolean
}

interface LoadingIndicator {
  text: string
  /** Nobody leaves the page, nor changes anything on it, until it has ended. */
  blocksPage: boolean
}

interface OpenDialog<Question, Answer> {
  question: Question
  answer: (value: Answer) => void
  reply: Promise<Answer>
}

/** What lies over the pages; drawn once for the whole app. */
export const dialogState = shallowReactive({
  toast: undefined as Toast | undefined,
  /** One at a time, in the order in which they came. */
  modals: shallowReactive<OpenDialog<Modal, boolean>[]>([]),
  sheets: shallowReactive<OpenDialog<Sheet, number | undefined>[]>([]),
  /** The work under way, the newest last. */
  loading: shallowReactive<LoadingIndicator[]>([]),
})

let toastTimer: ReturnType<typeof setTimeout> | undefined
/** Starts the time of a word that came while the ring of some work hid it. */
let startToastTimer: (() => void) | undefined
let queuedToast = ''

/** Long enough to be read. */
const readingTime = (text: string) => Math.min(Math.max(1500, 80 * text.length), 6000)

/** A short word that goes away by itself; a new one takes the place of the old. */
export function toast(
  text: string,
  { icon = 'none', place = 'middle', time = readingTime(text) }: Partial<Toast> & { time?: number } = {},
) {
  // A back end may refuse without a word.
  if (!text) return
  // Actions use toasts to tell their result.
  unblockPageUntilNextAction()
  showToast({ text, icon, place }, time)
}

function showToast(next: Toast, time: number) {
  clearTimeout(toastTimer)
  dialogState.toast = next
  const start = () => {
    toastTimer = setTimeout(() => {
      dialogState.toast = undefined
      if (queuedToast) toastAfterCurrent(queuedToast)
      queuedToast = ''
    }, time)
  }
  startToastTimer = dialogState.loading.length ? start : undefined
  if (!startToastTimer) start()
}

function startDelayedToastTimer() {
  if (dialogState.loading.length) return
  startToastTimer?.()
  startToastTimer = undefined
}

/** The same for what no tap has asked for: the answer to the last one is read first. */
export function toastAfterCurrent(text: string): void {
  if (dialogState.toast) queuedToast = text
  else if (text) showToast({ text, icon: 'none', place: 'middle' }, readingTime(text))
}

function openDialog<Question, Answer>(
  line: OpenDialog<Question, Answer>[],
  question: Question,
): Promise<Answer> {
  // Ten requests that fail for one reason ask one question.
  const same = line.find((queued) => JSON.stringify(queued.question) === JSON.stringify(question))
  if (same) return same.reply
  let answer!: (value: Answer) => void
  const reply = new Promise<Answer>((done) => {
    answer = (value) => {
      line.splice(line.indexOf(queued), 1)
      done(value)
    }
  })
  const queued = { question, answer, reply }
  line.push(queued)
  return reply
}

/** Beside "取消订单" a "取消" would say the same. */
const defaultCancelText = (confirmText: string) =>
  t(/^(取消|撤销|cancel)/i.test(confirmText) ? 'public.back' : 'public.cancel')

/** Resolves with true when confirmed. The button that does it bears the deed's name: `confirm('确定要下架吗?', '下架')`. */
export const confirm = (
  content: string,
  confirmText: string,
  {
    title = t('public.hint'),
    cancelText = defaultCancelText(confirmText),
  }: Partial<Omit<Modal, 'content' | 'confirmText'>> = {},
): Promise<boolean> => openDialog(dialogState.modals, { title, content, confirmText, cancelText })

/** A message with one button; resolves when it has been taken note of. */
export const showAlert = (
  content: string,
  {
    title = t('public.hint'),
    confirmText = t('public.confirm'),
  }: Partial<Omit<Modal, 'content' | 'cancelText'>> = {},
): Promise<boolean> => openDialog(dialogState.modals, { title, content, confirmText, cancelText: '' })

/** Resolves with the position of the choice, or with nothing when the sheet is left. */
export const showActionSheet = (
  choices: readonly string[],
  title = '',
  { arePaymentMethods }: Pick<Sheet, 'arePaymentMethods'> = {},
): Promise<number | undefined> => openDialog(dialogState.sheets, { title, choices, arePaymentMethods })

/** Called when another page is shown: closes the choices of the last page, and ends the covers of its actions. */
export function closeActionSheetsAndUnblockPage(): void {
  unblockPageUntilNextAction()
  for (const { answer } of [...dialogState.sheets]) answer(undefined)
}

/** After this time whoever waits reads that it is the network. */
const SLOW_AFTER = 8000

/**
 * Says that work is under way; call what it returns when the work has ended. It covers the app, unless the user may go on
 * or leave meanwhile.
 */
export function showLoading(text = '加载中', { blocksPage = true } = {}): () => void {
  const coverAgain = blocksPage ? undefined : unblockPage()
  const work = shallowReactive({ text, blocksPage })
  dialogState.loading.push(work)
  const slow = setTimeout(() => (work.text = `${text}，网络较慢，请稍候`), SLOW_AFTER)
  return () => {
    clearTimeout(slow)
    const at = dialogState.loading.indexOf(work)
    if (at >= 0) dialogState.loading.splice(at, 1)
    coverAgain?.()
    startDelayedToastTimer()
  }
}

/** For when the pages that wait have ended: the answers of a login that is over never come. */
export function hideAllLoading(): void {
  dialogState.loading.splice(0)
  startDelayedToastTimer()
}

interface Action {
  /** Uncovers the page. Missing while the action doesn't cover it. */
  uncover?: () => void
  /** The action has told its result, or its page was left, so it doesn't cover the page again. */
  isOver?: boolean
}

const actions = new Set<Action>()

/** Most actions end at once: only those that wait for something cover the page. */
function blockPageFor(action: Action) {
  if (action.uncover || action.isOver || !actions.has(action)) return
  let done: (() => void) | undefined
  const start = setTimeout(() => {
    done = showLoading()
    // The last text is shown. A request that the action has sent by now has a more exact one.
    dialogState.loading.unshift(dialogState.loading.pop()!)
  })
  action.uncover = () => {
    clearTimeout(start)
    done?.()
    action.uncover = undefined
  }
}

/**
 * Covers the page while an action runs, so that nobody leaves or changes the page before the action has sent its changes. Call the
 * returned function when the action has ended. See `useAction`.
 */
export function blockPageDuringAction(): () => void {
  const action: Action = {}
  actions.add(action)
  blockPageFor(action)
  return () => {
    action.uncover?.()
    actions.delete(action)
  }
}

/**
 * Uncovers the page while an action waits for the user, or for something that he may leave. The returned function covers the page
 * again.
 */
export function unblockPage(): () => void {
  const released = [...actions].filter(({ uncover }) => uncover)
  for (const { uncover } of released) uncover!()
  return () => released.forEach(blockPageFor)
}

/** Uncovers the page until the next action. */
function unblockPageUntilNextAction() {
  unblockPage()
  for (const action of actions) action.isOver = true
}

/** Whether a request may speak up: pages that load by themselves draw their waiting in place. */
export const isActionRunning = (): boolean => actions.size > 0

/** How what lies over a page closes, the highest last, and whether it is the page itself that must not simply close. */
const overlays = new Map<() => void, boolean>()

/** Takes note of a popup that covers its page, and of how it closes; call what it returns when it has closed. */
export function registerOverlay(close: () => void, { isPage = false } = {}): () => void {
  overlays.set(close, isPage)
  // An action may have opened the popup, and wait for what the user does in it.
  const coverAgain = isPage ? undefined : unblockPage()
  return () => {
    overlays.delete(close)
    coverAgain?.()
  }
}

/** How the page that is shown is left, if it must not simply close. */
export const pageBackHandler = (): (() => void) | undefined =>
  [...overlays].filter(([, isPage]) => isPage).at(-1)?.[0]

/** Whether the page is covered until some work, such as a save, has ended. An open question lies above the cover. */
export const isPageBlockedByLoading = (): boolean =>
  !dialogState.modals.length &&
  !dialogState.sheets.length &&
  dialogState.loading.some(({ blocksPage }) => blocksPage)

/** What is open above the page, and has to be answered before anything below moves. */
export function dialogBackHandler(): (() => void) | undefined {
  const [sheet] = dialogState.sheets
  if (sheet) return () => sheet.answer(undefined)
  const [modal] = dialogState.modals
  if (modal) return () => modal.answer(false)
  // What is being saved stays until its answer.
  if (isPageBlockedByLoading()) return () => undefined
  // Pages that come back take note of their own way out after the sheets that lie on them.
  return [...overlays].filter(([, isPage]) => !isPage).at(-1)?.[0]
}

/** What a way back has to answer before it leaves the page. */
export const backHandler = (): (() => void) | undefined => dialogBackHandler() ?? pageBackHandler()

/** The phone's back button answers what is open before it leaves a page. */
export function runBackHandler(): boolean {
  const answer = backHandler()
  answer?.()
  return Boolean(answer)
}
