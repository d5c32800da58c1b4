import { test } from 'vitest'
import { allPages } from '@/pages'
import type { Area } from '@/pages'
import { expect, setUpTestBrowser, loginStorageOf } from './browser'
import { createPageVisitor } from './visitor'
import type { Answer } from './visitor'

const refusal = { code: 1, msg: '系统维护中' }

/** Faulty responses of a back end, by name. `null` means that there is no connection. */
const answers: Record<string, Answer> = {
  'HTTP 500': [500, { ...refusal, data: null }],
  'a refusal': [200, { ...refusal, data: {} }],
  'an empty body': [200, ''],
  'no connection': null,
  'no data': [200, { code: 0, msg: null, data: null }],
}

/**
 * Opens every page of an area, with normal and with faulty responses. Each page must show its content or an error message, and a
 * button to leave the page.
 */
export function testEveryPage(area: Area) {
  setUpTestBrowser()

  test(`every page of the area ${area} opens and reports faulty responses`, async () => {
    const visit = await createPageVisitor(await loginStorageOf('owner'))
    const routes = allPages()
      .filter((page) => page.area === area)
      .map(({ route }) => route)

    const usual = await visit(routes)
    const faults = usual.flatMap((page, at) => page.faults.map((fault) => `${routes[at]} ${fault}`))
    for (const [name, answer] of Object.entries(answers))
      for (const [at, page] of (await visit(routes, answer)).entries()) {
        const isHidden = name !== 'no data' && !page.canRetry && page.text !== usual[at]!.text
        if (isHidden) page.faults.push(`hides the failure: ${page.text}`)
        if (page.canRetry && page.isTold && !usual[at]!.isTold)
          page.faults.push('says in a dialog, too, what has failed')
        faults.push(...page.faults.map((fault) => `${routes[at]} ${fault} (${name})`))
      }
    expect(faults).toEqual([])
  })
}
