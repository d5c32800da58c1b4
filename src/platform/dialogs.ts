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
  arePayments?: boolean
}

interface Work {
  text: string
  /** Nobody leaves the page, nor changes anything on it, until it has ended. */
  holds: boolean
}

interface Asked<Question, Answer> {
  question: Question
  answer: (value: Answer) => void
  reply: Promise<Answer>
}

/** What lies over the pages; drawn once for the whole app. */
export const shown = shallowReactive({
  toast: undefined as Toast | undefined,
  /** One at a time, in the order in which they came. */
  modals: shallowReactive<Asked<Modal, boolean>[]>([]),
  sheets: shallowReactive<Asked<Sheet, number | undefined>[]>([]),
  /** The work under way, the newest last. */
  loading: shallowReactive<Work[]>([]),
})

let toastEnds: ReturnType<typeof setTimeout> | undefined
/** Starts the time of a word that came while the ring of some work hid it. */
let startReading: (() => void) | undefined
let aside = ''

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
  endCovers()
  showToast({ text, icon, place }, time)
}

function showToast(next: Toast, time: number) {
  clearTimeout(toastEnds)
  shown.toast = next
  const start = () => {
    toastEnds = setTimeout(() => {
      shown.toast = undefined
      if (aside) toastLater(aside)
      aside = ''
    }, time)
  }
  startReading = shown.loading.length ? start : undefined
  if (!startReading) start()
}

function readNow() {
  if (shown.loading.length) return
  startReading?.()
  startReading = undefined
}

/** The same for what no tap has asked for: the answer to the last one is read first. */
export function toastLater(text: string): void {
  if (shown.toast) aside = text
  else if (text) showToast({ text, icon: 'none', place: 'middle' }, readingTime(text))
}

function ask<Question, Answer>(line: Asked<Question, Answer>[], question: Question): Promise<Answer> {
  // Ten requests that fail for one reason ask one question.
  const same = line.find((asked) => JSON.stringify(asked.question) === JSON.stringify(question))
  if (same) return same.reply
  let answer!: (value: Answer) => void
  const reply = new Promise<Answer>((done) => {
    answer = (value) => {
      line.splice(line.indexOf(asked), 1)
      done(value)
    }
  })
  const asked = { question, answer, reply }
  line.push(asked)
  return reply
}

/** Beside "取消订单" a "取消" would say the same. */
const wayBack = (confirmText: string) =>
  t(/^(取消|撤销|cancel)/i.test(confirmText) ? 'public.back' : 'public.cancel')

/** Resolves with true when confirmed. The button that does it bears the deed's name: `confirm('确定要下架吗?', '下架')`. */
export const confirm = (
  content: string,
  confirmText: string,
  {
    title = t('public.hint'),
    cancelText = wayBack(confirmText),
  }: Partial<Omit<Modal, 'content' | 'confirmText'>> = {},
): Promise<boolean> => ask(shown.modals, { title, content, confirmText, cancelText })

/** A message with one button; resolves when it has been taken note of. */
export const inform = (
  content: string,
  {
    title = t('public.hint'),
    confirmText = t('public.confirm'),
  }: Partial<Omit<Modal, 'content' | 'cancelText'>> = {},
) => ask(shown.modals, { title, content, confirmText, cancelText: '' })

/** Resolves with the position of the choice, or with nothing when the sheet is left. */
export const choose = (
  choices: readonly string[],
  title = '',
  { arePayments }: Pick<Sheet, 'arePayments'> = {},
): Promise<number | undefined> => ask(shown.sheets, { title, choices, arePayments })

/** Called when another page is shown: closes the choices of the last page, and ends the covers of its actions. */
export function leaveChoices(): void {
  endCovers()
  for (const { answer } of [...shown.sheets]) answer(undefined)
}

/** After this time whoever waits reads that it is the network. */
const PATIENCE = 8000

/**
 * Says that work is under way; call what it returns when the work has ended. It covers the app, unless the user may go on
 * or leave meanwhile.
 */
export function loading(text = '加载中', { holds = true } = {}): () => void {
  const coverAgain = holds ? undefined : releasePage()
  const work = shallowReactive({ text, holds })
  shown.loading.push(work)
  const slow = setTimeout(() => (work.text = `${text}，网络较慢，请稍候`), PATIENCE)
  return () => {
    clearTimeout(slow)
    const at = shown.loading.indexOf(work)
    if (at >= 0) shown.loading.splice(at, 1)
    coverAgain?.()
    readNow()
  }
}

/** For when the pages that wait have ended: the answers of a login that is over never come. */
export function stopWaiting(): void {
  shown.loading.splice(0)
  readNow()
}

interface Action {
  /** Uncovers the page. Missing while the action doesn't cover it. */
  uncover?: () => void
  /** The action has told its result, or its page was left, so it doesn't cover the page again. */
  isOver?: boolean
}

const actions = new Set<Action>()

/** Most actions end at once: only those that wait for something cover the page. */
function coverFor(action: Action) {
  if (action.uncover || action.isOver || !actions.has(action)) return
  let done: (() => void) | undefined
  const start = setTimeout(() => {
    done = loading()
    // The last text is shown. A request that the action has sent by now has a more exact one.
    shown.loading.unshift(shown.loading.pop()!)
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
export function beginAction(): () => void {
  const action: Action = {}
  actions.add(action)
  coverFor(action)
  return () => {
    action.uncover?.()
    actions.delete(action)
  }
}

/**
 * Uncovers the page while an action waits for the user, or for something that he may leave. The returned function covers the page
 * again.
 */
export function releasePage(): () => void {
  const released = [...actions].filter(({ uncover }) => uncover)
  for (const { uncover } of released) uncover!()
  return () => released.forEach(coverFor)
}

/** Uncovers the page until the next action. */
function endCovers() {
  releasePage()
  for (const action of actions) action.isOver = true
}

/** Whether a request may speak up: pages that load by themselves draw their waiting in place. */
export const isActing = () => actions.size > 0

/** How what lies over a page closes, the highest last, and whether it is the page itself that must not simply close. */
const covers = new Map<() => void, boolean>()

/** Takes note of a popup that covers its page, and of how it closes; call what it returns when it has closed. */
export function registerOverlay(close: () => void, isPage = false): () => void {
  covers.set(close, isPage)
  // An action may have opened the popup, and wait for what the user does in it.
  const coverAgain = isPage ? undefined : releasePage()
  return () => {
    covers.delete(close)
    coverAgain?.()
  }
}

/** How the page that is shown is left, if it must not simply close. */
export const pageBackHandler = () => [...covers].filter(([, isPage]) => isPage).at(-1)?.[0]

/** Whether the page is covered until some work, such as a save, has ended. An open question lies above the cover. */
export const isHeld = () =>
  !shown.modals.length && !shown.sheets.length && shown.loading.some(({ holds }) => holds)

/** What is open above the page, and has to be answered before anything below moves. */
export function dialogBackHandler(): (() => void) | undefined {
  const [sheet] = shown.sheets
  if (sheet) return () => sheet.answer(undefined)
  const [modal] = shown.modals
  if (modal) return () => modal.answer(false)
  // What is being saved stays until its answer.
  if (isHeld()) return () => undefined
  // Pages that come back take note of their own way out after the sheets that lie on them.
  return [...covers].filter(([, isPage]) => !isPage).at(-1)?.[0]
}

/** What a way back has to answer before it leaves the page. */
export const backHandler = () => dialogBackHandler() ?? pageBackHandler()

/** The phone's back button answers what is open before it leaves a page. */
export function dismiss(): boolean {
  const answer = backHandler()
  answer?.()
  return Boolean(answer)
}
