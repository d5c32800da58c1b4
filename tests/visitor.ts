import { inject } from 'vitest'
import type { Route } from '@/pages'
import { sampleIdGenerator } from '../sandbox/framework/values.ts'
import { openApp } from './browser'

/** What every request is answered with: status and body. Null stands for no connection. */
export type Answer = readonly [status: number, body: object | ''] | null

interface Visit {
  /** What the page reads like, without its bars. */
  text: string
  faults: string[]
  /** Whether a button asks the back end again. */
  canRetry: boolean
  /** Whether a dialog has spoken up. */
  isTold: boolean
}

interface Visitor {
  answerWith: (answer?: Answer) => void
  visit: (address: string) => Promise<Visit>
}

/** Runs in the page: opens an address as the user does who types it, and looks when all has loaded. */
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

  /** Takes note of what a dialog says. */
  function isAlone() {
    const dialogs = seen('[role="alertdialog"]')
    const isAsked = dialogs.length > 0
    // Who is led to an application hears of no failure.
    isTold ||= dialogs.some(({ innerText }) => !innerText.includes('去申请'))
    if (isAsked) window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }))
    return !isAsked
  }

  function look(): Omit<Visit, 'isTold'> {
    // What a chart draws comes a moment later than its figures.
    const apart = [...topPage().querySelectorAll<HTMLElement>('.bar, .tabbar, .chart [aria-hidden="true"]')]
    const text = apart.reduce((all, part) => all.replace(part.innerText, ''), topPage().innerText)
    const ways = seen('button:enabled').map((button) => button.ariaLabel || button.innerText)
    const faults = {
      'is blank': !text.trim() && !seen('.page :is(img, input, iframe)').length,
      'waits without end': seen('.skel, .spin, [aria-busy="true"]').length > 0,
      'has no way on': !ways.some((name) => /返回|首页|工作台|登 录|^取消$/.test(name)),
    }
    return {
      // A clock goes on from visit to visit.
      text: text
        .replace(/\d+:\d+:\d+/g, '')
        .replace(/\s+/g, ' ')
        .trim(),
      faults: Object.entries(faults).flatMap(([fault, found]) => (found ? [fault] : [])),
      canRetry: ways.includes('重新加载'),
    }
  }

  async function visit(address: string) {
    const before = topPage()
    isTold = false
    const isOpen = await until(() => {
      // The page before may have left by itself a moment ago, and taken the address back.
      if (location.hash !== address) location.hash = address
      return topPage() !== before && topPage()?.firstElementChild
    })
    if (!isOpen) return { text: '', faults: ['does not open'], canRetry: false, isTold }
    await drawn()
    const isCalm = () => !underWay && isAlone() && !look().faults.length
    await until(isCalm)
    // Rows that have just come have no text before the next frame lays them out, and a list may then ask for more.
    await drawn()
    await until(isCalm)
    return { ...look(), isTold }
  }

  const answerWith = (answer?: Answer) => void (given = answer)
  Object.assign(window, { visitor: { answerWith, visit } satisfies Visitor })
}

type VisitorWindow = Window & { visitor: Visitor }

/** Pages that have nothing of their own to show for `id=1` alone. */
const queries: Partial<Record<Route, string>> = {
  'adminPackage/pages/billingRecords/cardDetail': `relationId=${sampleIdGenerator('rechargecard/user')()}&data={}`,
  'adminPackage/pages/billingRecords/billingDetails': 'data={}',
  'adminPackage/pages/mall/addGoods/index': 'edit=true&id=1',
  'adminPackage/pages/mall/orderrefunds/detail': 'orderItemId=1&status=1',
  'adminPackage/pages/mall/shopUser/cardBalance': 'id=1&userId=1',
  'assetPackage/pages/appointDetail/cardService': 'userPackageDetailId=1&spuId=1',
  'assetPackage/pages/Withdrawal/Withdrawal': 'sum=100&income_ids=1',
  'assetPackage/pages/withdrawalApplication/withdrawalDetails': `data=${encodeURIComponent('{"id":"1","value":100}')}`,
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

/** A phone on which pages are opened one after the other, while the back ends answer like this, or as they are. */
export async function createPageVisitor(stored: Record<string, string>) {
  const page = await openApp('about:blank', { stored, expected: /./ })
  await page.addInitScript(installVisitor)
  await page.goto(inject('app'))
  await page.locator('.tabbar').waitFor()
  // The workbench learns what the shop is called, and forms say it: it must not end before that.
  await page.waitForFunction(() => JSON.parse(sessionStorage.getItem('shopId') ?? 'null')?.name)
  let errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error)))
  page.on('console', (line) => line.type() === 'error' && errors.push(line.text().split('\n')[0]!))

  return async (routes: readonly Route[], answer?: Answer) => {
    await page.evaluate((given) => (window as unknown as VisitorWindow).visitor.answerWith(given), answer)
    const visits: Visit[] = []
    for (const route of routes) {
      // A page that follows itself has another address.
      const address = `#/${route}?${queries[route] ?? 'id=1'}&visit=${Date.now()}`
      const visit = await page.evaluate(
        (target) => (window as unknown as VisitorWindow).visitor.visit(target),
        address,
      )
      visits.push({ ...visit, faults: [...visit.faults, ...errors] })
      errors = []
    }
    return visits
  }
}
