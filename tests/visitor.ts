import { inject } from 'vitest'
import type { Route } from '@/pages'
import { sampleIdGenerator } from '../sandbox/framework/values.ts'
import { openApp } from './browser'

/** Status and body of the response to every request. `null` means that there is no connection. */
export type Answer = readonly [status: number, body: object | ''] | null

interface Visit {
  /** Text of the page without the title bar and the tab bar. */
  text: string
  faults: string[]
  /** Whether the page has a button for loading it again. */
  canRetry: boolean
  /** Whether a dialog has shown an error message. */
  isTold: boolean
}

interface Visitor {
  answerWith: (answer?: Answer) => void
  visit: (address: string, isOpenedByApp: boolean) => Promise<Visit>
}

/** Runs in the browser. Adds functions that open a page by its address and return its text and errors. */
function installVisitor() {
  const ask = window.fetch
  let given: Answer | undefined
  let underWay = 0
  let isTold = false

  window.fetch = async (...request) => {
    underWay++
    try {
      if (given === undefined) return await ask(...request)
      if (!given) throw new TypeError('Failed to fetch')
      const [status, body] = given
      return new Response(body && JSON.stringify(body), { status })
    } finally {
      setTimeout(() => underWay--)
    }
  }

  // Refuses the position at once. The browser needs a moment for this, so some pages would still be looking for the position.
  navigator.geolocation.watchPosition = (_, refuse) => {
    queueMicrotask(() => refuse?.({ code: 1 } as GeolocationPositionError))
    return 0
  }

  const topPage = () =>
    document.querySelector<HTMLElement>('.frame:not(.is-below, .is-parked, .page-back-leave-active)')!
  const seen = (selector: string) =>
    [...document.querySelectorAll<HTMLElement>(selector)].filter((element) =>
      element.checkVisibility({ visibilityProperty: true, opacityProperty: true }),
    )
  const drawn = () => new Promise((done) => requestAnimationFrame(() => setTimeout(done)))
  const until = async (holds: () => unknown) => {
    for (const end = Date.now() + 15_000; !holds(); await drawn()) if (Date.now() > end) return false
    return true
  }

  /** Returns true if no dialog is open. Otherwise, closes the dialog and notes whether it shows an error message. */
  function isAlone() {
    const dialogs = seen('[role="alertdialog"]')
    const isAsked = dialogs.length > 0
    // Some dialogs offer the user to apply for something. They aren't error messages.
    isTold ||= dialogs.some(({ innerText }) => !innerText.includes('去申请'))
    if (isAsked) window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))
    return !isAsked
  }

  function look(): Omit<Visit, 'isTold'> {
    // The title bar, the tab bar and charts don't count as text of the page. Charts are drawn a moment later than the text.
    const apart = [...topPage().querySelectorAll<HTMLElement>('.bar, .tabbar, .chart [aria-hidden="true"]')]
    const text = apart.reduce((all, part) => all.replace(part.innerText, ''), topPage().innerText)
    const ways = seen('button:enabled').map((button) => button.ariaLabel || button.innerText)
    const faults = {
      'is blank': !text.trim() && !seen('.page :is(img, input, iframe)').length,
      'waits without end': seen('.skel, .spin, [aria-busy="true"]').length > 0,
      'has no way on': !ways.some((name) => /返回|首页|工作台|登 录|^取消$/.test(name)),
    }
    return {
      // Removes the time of day from the text, because it is different at each visit.
      text: text
        .replace(/\d+:\d+:\d+/g, '')
        .replace(/\s+/g, ' ')
        .trim(),
      faults: Object.entries(faults).flatMap(([fault, found]) => (found ? [fault] : [])),
      canRetry: ways.includes('重新加载'),
    }
  }

  /** Opens a page like the browser's forward button, so that the app trusts the texts and amounts in the address. */
  function goForwardTo(address: string) {
    history.pushState({ key: 0, at: history.state.at + 1 }, '', address)
    dispatchEvent(new PopStateEvent('popstate', { state: history.state }))
  }

  async function visit(address: string, isOpenedByApp: boolean) {
    const before = topPage()
    isTold = false
    const isOpen = await until(() => {
      // The previously visited page may have closed itself and restored an older address. So the address is set again.
      if (location.hash !== address) {
        if (isOpenedByApp) goForwardTo(address)
        else location.hash = address
      }
      return topPage() !== before && topPage()?.firstElementChild
    })
    if (!isOpen) return { text: '', faults: ['does not open'], canRetry: false, isTold }
    await drawn()
    const isCalm = () => !underWay && isAlone() && !look().faults.length
    await until(isCalm)
    // New rows appear in the next frame. After that, the list may load more rows.
    await drawn()
    await until(isCalm)
    return { ...look(), isTold }
  }

  const answerWith = (answer?: Answer) => void (given = answer)
  Object.assign(window, { visitor: { answerWith, visit } satisfies Visitor })
}

type VisitorWindow = Window & { visitor: Visitor }

/** URL queries of pages that only open if the app itself has passed these texts and amounts. */
const trustedQueries: Partial<Record<Route, string>> = {
  'adminPackage/pages/billingRecords/cardDetail': `relationId=${sampleIdGenerator('rechargecard/user')()}&data={}`,
  'adminPackage/pages/billingRecords/billingDetails': 'data={}',
  'adminPackage/pages/checkstand/codePay': 'outTradeNo=1&totalPrice=1',
  'adminPackage/pages/checkstand/paySuccess': 'totalPrice=1',
  'assetPackage/pages/Withdrawal/Withdrawal': 'sum=100&income_ids=1',
  'assetPackage/pages/withdrawalApplication/withdrawalDetails': `data=${encodeURIComponent('{"id":"1","value":100}')}`,
}

/** URL queries of other pages that show nothing with the usual query `id=1`. */
const queries: Partial<Record<Route, string>> = {
  'adminPackage/pages/mall/addGoods/index': 'edit=true&id=1',
  'adminPackage/pages/mall/orderrefunds/detail': 'orderItemId=1&status=1',
  'adminPackage/pages/mall/shopUser/cardBalance': 'id=1&userId=1',
  'assetPackage/pages/appointDetail/cardService': 'userPackageDetailId=1&spuId=1',
  'businessPackage/pages/appoint/appointOrderDetail': 'order_id=1',
  'businessPackage/pages/businessCard/businessCardDeatil': 'card_id=1',
  'businessPackage/pages/card/cardInfo/userDetail': 'uid=1&cardId=1',
  'businessPackage/pages/card/userCardRecord/index': 'uid=1&cardId=1',
  'businessPackage/pages/healthServer/components/saveCustomerProfile': 'userId=1',
  'businessPackage/pages/salescardOrder/detail': 'id=1&cardId=1',
  'businessPackage/pages/salescardOrder/serverList': 'id=1&cardId=1',
  'findPackage/pages/homepage/homepage': `user_id=${sampleIdGenerator('sysuser')()}`,
  'findPackage/pages/themeDetail/themeDetail': `dynamic_id=${sampleIdGenerator('communitydynamic')()}`,
  'findPackage/pages/publishTheme/publishTheme': `dynamic_id=${sampleIdGenerator('communitydynamic')()}`,
  'microClass/pages/examination/examinationResults/examinationResults': 'snId=1',
  'microClass/pages/examination/questionMaking/questionMaking': 'type=10&exam_id=1',
  'microClass/pages/examination/scoreList/scoreList': 'examId=1',
  'microClass/pages/themeCreate/publish': `dynamic_id=${sampleIdGenerator('communitydynamic')()}`,
  'timPackage/pages/TUI-Chat/chat': 'conversationID=GROUPneighbourhood',
  'timPackage/pages/TUI-Firends/TUI-Firend-Profile/TUI-Firend-Profile': `userID=${sampleIdGenerator('sysuser')()}`,
  'timPackage/pages/TUI-Firends/TUI-User-Profile/TUI-User-Profile': `userID=${sampleIdGenerator('sysuser')()}`,
  'timPackage/pages/TUI-Group/TUI-Group-Profile/TUI-Group-Profile': 'groupID=neighbourhood',
  'timPackage/pages/TUI-Group/inviteGroup/inviteGroup': 'groupID=neighbourhood',
  'workOrderPackage/pages/acceptanceConfirm/acceptanceConfirm': 'id=1&order_no=1',
  'workOrderPackage/pages/completeSituation/completeSituation': 'orderId=1',
  'workOrderPackage/pages/formDetails/formDetails': 'item=1',
  'microClass/pages/educationalAdmin/student/detail': 'fileId=1&student_id=1',
  'microClass/pages/educationalAdmin/student/edit': 'fileId=1',
  'microClass/pages/educationalAdmin/workAttendance/record': 'id=1&date=2026-12-01',
  'pages/public/webview/webview': 'articleType=7',
}

/**
 * Opens the app with the given stored data. Returns a function that opens the given pages one after the other and returns the
 * text and errors of each page. If `answer` is given, all requests get this response.
 */
export async function createPageVisitor(stored: Record<string, string>) {
  const page = await openApp('about:blank', { stored, expected: /./ })
  await page.addInitScript(installVisitor)
  await page.goto(inject('app'))
  await page.locator('.tabbar').waitFor()
  // Waits until the workbench has loaded the shop's name, because forms show this name.
  await page.waitForFunction(() => JSON.parse(sessionStorage.getItem('shopId') ?? 'null')?.name)
  let errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error)))
  page.on('console', (line) => line.type() === 'error' && errors.push(line.text().split('\n')[0]!))

  return async (routes: readonly Route[], answer?: Answer) => {
    await page.evaluate((given) => (window as unknown as VisitorWindow).visitor.answerWith(given), answer)
    const visits: Visit[] = []
    for (const route of routes) {
      // The current time makes each address different, so that the same page can be opened twice in a row.
      const trusted = trustedQueries[route]
      const address = `#/${route}?${trusted ?? queries[route] ?? 'id=1'}&visit=${Date.now()}`
      const visit = await page.evaluate(
        (target) => (window as unknown as VisitorWindow).visitor.visit(...target),
        [address, Boolean(trusted)] as const,
      )
      visits.push({ ...visit, faults: [...visit.faults, ...errors] })
      errors = []
    }
    return visits
  }
}
