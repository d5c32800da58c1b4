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
  /** Label of the cancel button. Empty if the dialog has no such button. */
  cancelText: string
}

export interface Sheet {
  title: string
  choices: readonly string[]
  arePaymentMethods?: boolean
}

interface LoadingIndicator {
  text: string
  /** If true, the user can't leave or change the page until the loading has ended. */
  blocksPage: boolean
}

interface OpenDialog<Question, Answer> {
  question: Question
  answer: (value: Answer) => void
  reply: Promise<Answer>
}

/** Toasts, dialogs and loading indicators that are shown above the pages. Rendered once for the whole app. */
export const dialogState = shallowReactive({
  toast: undefined as Toast | undefined,
  /** Open dialogs. Only the first one is shown, the others wait. */
  modals: shallowReactive<OpenDialog<Modal, boolean>[]>([]),
  sheets: shallowReactive<OpenDialog<Sheet, number | undefined>[]>([]),
  /** Running tasks with a loading indicator, the newest last. Only the indicators that `blockPageFor` adds are at the start. */
  loading: shallowReactive<LoadingIndicator[]>([]),
})

let toastTimer: ReturnType<typeof setTimeout> | undefined
/** Starts the timer that removes the toast. Only set while a loading indicator hides the toast. */
let startToastTimer: (() => void) | undefined
let queuedToast = ''

/** Milliseconds that a toast stays visible, depending on the length of its text. */
const readingTime = (text: string) => Math.min(Math.max(1500, 80 * text.length), 6000)

/** Shows a short message that disappears automatically. A new toast replaces the current one. */
export function toast(
  text: string,
  { icon = 'none', place = 'middle', time = readingTime(text) }: Partial<Toast> & { time?: number } = {},
) {
  // Some back ends send errors without a message.
  if (!text) return
  // An action shows a toast when its work is done, so the user can use the page again. Actions that don't block the page, e.g. a
  // search for the phone's position, continue.
  for (const action of actions) action.isClosingPage ||= Boolean(action.unblock)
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

/** Shows a toast for an event that the user didn't cause. Waits until the current toast has disappeared. */
export function toastAfterCurrent(text: string): void {
  if (dialogState.toast) queuedToast = text
  else if (text) showToast({ text, icon: 'none', place: 'middle' }, readingTime(text))
}

function openDialog<Question, Answer>(
  line: OpenDialog<Question, Answer>[],
  question: Question,
): Promise<Answer> {
  // If several requests fail for the same reason, the user sees only one dialog.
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

/**
 * Returns the label of the cancel button. If the confirm button already says "cancel" (e.g. "取消订单"), the other button says "back"
 * to avoid confusion.
 */
const defaultCancelText = (confirmText: string) =>
  t(/^(取消|撤销|cancel)/i.test(confirmText) ? 'public.back' : 'public.cancel')

/**
 * Asks the user a question and resolves to true if he confirms. The confirm button should name the action: `confirm('确定要下架吗?',
 * '下架')`.
 */
export const confirm = (
  content: string,
  confirmText: string,
  {
    title = t('public.hint'),
    cancelText = defaultCancelText(confirmText),
  }: Partial<Omit<Modal, 'content' | 'confirmText'>> = {},
): Promise<boolean> => openDialog(dialogState.modals, { title, content, confirmText, cancelText })

/** Closes the open dialog with this question as if the user had confirmed. */
export const answerQuestion = (content: string): void =>
  dialogState.modals.find(({ question }) => question.content === content)?.answer(true)

/** Shows a message with one button. Resolves when the user closes it. */
export const showAlert = (
  content: string,
  {
    title = t('public.hint'),
    confirmText = t('public.confirm'),
  }: Partial<Omit<Modal, 'content' | 'cancelText'>> = {},
): Promise<boolean> => openDialog(dialogState.modals, { title, content, confirmText, cancelText: '' })

/** Lets the user select one of the choices. Resolves to the index of the choice, or to undefined if the user closes the sheet. */
export const showActionSheet = (
  choices: readonly string[],
  title = '',
  { arePaymentMethods }: Pick<Sheet, 'arePaymentMethods'> = {},
): Promise<number | undefined> => openDialog(dialogState.sheets, { title, choices, arePaymentMethods })

/**
 * Closes all action sheets and, if an action has blocked the page, unblocks the page. Call this when the user changes to another
 * page.
 */
export function closeActionSheetsAndUnblockPage(): void {
  unblockPageUntilNextAction()
  for (const action of actions) action.isClosingPage = false
  for (const { answer } of [...dialogState.sheets]) answer(undefined)
}

/** Milliseconds after which the loading indicator says that the network is slow. */
const SLOW_AFTER = 8000

/**
 * Shows a loading indicator until the returned function is called. By default, the indicator blocks the page. Set `blocksPage` to
 * false if the user can continue or leave the page meanwhile.
 */
export function showLoading(text = '加载中', { blocksPage = true } = {}): () => void {
  const blockAgain = blocksPage ? undefined : unblockPage()
  const work = shallowReactive({ text, blocksPage })
  dialogState.loading.push(work)
  const slow = setTimeout(() => (work.text = `${text}，网络较慢，请稍候`), SLOW_AFTER)
  return () => {
    clearTimeout(slow)
    const at = dialogState.loading.indexOf(work)
    if (at >= 0) dialogState.loading.splice(at, 1)
    blockAgain?.()
    startDelayedToastTimer()
  }
}

/**
 * Removes all loading indicators. Call this when a login ends, because its pending requests never get a response, so their
 * indicators would never disappear.
 */
export function hideAllLoading(): void {
  dialogState.loading.splice(0)
  startDelayedToastTimer()
}

interface Action {
  /** Unblocks the page. Undefined if this action isn't blocking the page. */
  unblock?: () => void
  /** Set once the action has shown its result or the user has left its page. The action then no longer blocks the page. */
  isOver?: boolean
  /** Whether the action has sent data to a back end. */
  hasSentData?: boolean
  /** Whether the action has shown its result on the current page, e.g. that a form was saved. It will soon close the page. */
  isClosingPage?: boolean
}

const actions = shallowReactive(new Set<Action>())

/**
 * Blocks the page with a loading indicator while the action is running. The indicator starts with a short delay, because most
 * actions end immediately.
 */
function blockPageFor(action: Action) {
  if (action.unblock || action.isOver || !actions.has(action)) return
  let done: (() => void) | undefined
  const start = setTimeout(() => {
    done = showLoading()
    // Only the last indicator in the list is visible. This one goes to the start, because the other indicators can have more
    // precise texts.
    dialogState.loading.unshift(dialogState.loading.pop()!)
  })
  action.unblock = () => {
    clearTimeout(start)
    done?.()
    action.unblock = undefined
  }
}

/**
 * Blocks the page while an action is running, so that the user can't leave the page or change its data. Call the returned
 * function when the action has ended. `useAction` does this for buttons.
 */
export function blockPageDuringAction(): () => void {
  const action = shallowReactive<Action>({})
  actions.add(action)
  blockPageFor(action)
  return () => {
    action.unblock?.()
    actions.delete(action)
  }
}

/**
 * Lets the user use the page although an action is still running, e.g. while the action waits for an answer or uploads a file.
 * Call the returned function to block the page again.
 */
export function unblockPage(): () => void {
  const released = [...actions].filter(({ unblock }) => unblock)
  for (const { unblock } of released) unblock!()
  return () => released.forEach(blockPageFor)
}

/** Unblocks the page and prevents the current actions from blocking it again. */
function unblockPageUntilNextAction() {
  unblockPage()
  for (const action of actions) action.isOver = true
}

/** Whether an action that the user has started is running, e.g. saving a form. */
export const isActionRunning = (): boolean => actions.size > 0

/** Call this when a request sends data that a running action saves. */
export const noteDataSent = (): void => actions.forEach((action) => (action.hasSentData = true))

/** Whether a running action has sent data, so that the back end may already have saved the user's input. */
export const mayInputBeSaved = (): boolean => [...actions].some(({ hasSentData }) => hasSentData)

/** Whether an action has shown its result on the current page, e.g. that a form was saved, and will soon close the page. */
export const isPageClosing = (): boolean => [...actions].some(({ isClosingPage }) => isClosingPage)

/**
 * Functions that the back button calls, the newest last. The value is true for a function that handles leaving a page, e.g. with
 * a warning about unsaved input, and false for a function that closes a popup.
 */
const overlays = new Map<() => void, boolean>()

/**
 * Registers an open popup with the function that closes it, so that the back button closes the popup first. Call the returned
 * function after the popup has closed.
 */
export function registerOverlay(close: () => void, { isPage = false } = {}): () => void {
  overlays.set(close, isPage)
  // A running action blocks the page. If the action has opened this popup to ask the user something, the page has to be unblocked
  // for the answer.
  const blockAgain = isPage ? undefined : unblockPage()
  return () => {
    overlays.delete(close)
    blockAgain?.()
  }
}

/**
 * Returns the function that handles leaving the current page, e.g. with a warning about unsaved changes. Returns undefined if the
 * page can close without a warning.
 */
export const pageBackHandler = (): (() => void) | undefined =>
  [...overlays].filter(([, isPage]) => isPage).at(-1)?.[0]

/**
 * Whether a loading indicator blocks the page, e.g. during saving. False while a dialog is open, because the user has to answer
 * the dialog.
 */
export const isPageBlockedByLoading = (): boolean =>
  !dialogState.modals.length &&
  !dialogState.sheets.length &&
  dialogState.loading.some(({ blocksPage }) => blocksPage)

/**
 * Returns the function that closes the topmost dialog or popup. The back button has to call this function before it leaves the
 * page.
 */
export function dialogBackHandler(): (() => void) | undefined {
  const [sheet] = dialogState.sheets
  if (sheet) return () => sheet.answer(undefined)
  const [modal] = dialogState.modals
  if (modal) return () => modal.answer(false)
  // While the page is blocked, e.g. during saving, the back button does nothing.
  if (isPageBlockedByLoading()) return () => undefined
  // Returns the function that closes the newest popup. Skips functions that handle leaving the page.
  return [...overlays].filter(([, isPage]) => !isPage).at(-1)?.[0]
}

/** Returns the function that the back button has to call instead of leaving the page, e.g. to close a dialog. */
export const backHandler = (): (() => void) | undefined => dialogBackHandler() ?? pageBackHandler()

/** Handles the phone's back button. Returns false if there was nothing to close, so that the caller leaves the page. */
export function runBackHandler(): boolean {
  const answer = backHandler()
  answer?.()
  return Boolean(answer)
}
