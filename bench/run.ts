import { fileURLToPath } from 'node:url'
import { gzipSync } from 'node:zlib'
import { chromium } from 'playwright-core'
import type { Browser } from 'playwright-core'
import { findChromium } from '../scripts/prerequisites.js'
import { createLoginStorage } from '../tests/createLoginStorage'
import { fixture, buildAndServe } from '../tests/serve'

const bare = {
  configFile: false as const,
  root: fileURLToPath(new URL('bare', import.meta.url)),
  build: { outDir: '../../.cache/bare', emptyOutDir: true },
}

const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!

/** Entries of the local storage after a sign-in, e.g. the login token. The token is valid on all servers of the benchmark. */
let stored: Record<string, string>

async function openPhone(browser: Browser, slower = 1, storage = stored) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
  })
  await context.addInitScript((entries) => {
    if (!localStorage.length) for (const [key, text] of entries) localStorage.setItem(key, text)
  }, Object.entries(storage))
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slower })
  return { page, devtools, close: () => context.close() }
}

/** Returns the milliseconds until the first paint and until the first button can be pressed. */
async function measureFirstScreen(browser: Browser, address: string, storage = stored) {
  const { page, close } = await openPhone(browser, 4, storage)
  await page.addInitScript(() => {
    const look = () =>
      document.querySelector('button')
        ? setTimeout(() => performance.mark('usable'))
        : requestAnimationFrame(look)
    look()
  })
  await page.goto(address)
  const times = await page.evaluate(async () => {
    const time = (name: string) => performance.getEntriesByName(name)[0]?.startTime
    while (!time('usable') || !time('first-contentful-paint'))
      await new Promise((next) => setTimeout(next, 20))
    return { painted: time('first-contentful-paint')!, usable: time('usable')! }
  })
  await close()
  return times
}

async function measureFirstLoad(browser: Browser, address: string) {
  const { page, close } = await openPhone(browser)
  const answers: Promise<Buffer>[] = []
  page.on('response', (answer) => answer.url().startsWith('http') && answers.push(answer.body()))
  await page.goto(address, { waitUntil: 'networkidle' })
  const bodies = await Promise.all(answers)
  await close()
  return bodies.reduce((sum, body) => sum + gzipSync(body).length, 0)
}

/** Measures the milliseconds from a tap until the opened page shows its rows, including the time to load the page's code. */
async function measureFirstOpening(browser: Browser, address: string) {
  const { page, close } = await openPhone(browser)
  await page.goto(address, { waitUntil: 'networkidle' })
  const time = await page.evaluate(async () => {
    const tap = performance.now()
    window.router.open('adminPackage/pages/mall/order/detail')
    const frame = () => new Promise(requestAnimationFrame)
    while (document.querySelectorAll('.frame h1').length < 2) await frame()
    await frame()
    return performance.now() - tap
  })
  await close()
  return time
}

/** Scrolls a list fast. Returns the number of drawn frames, and how many of them were late. */
async function measureScrolling(browser: Browser, address: string) {
  const { page, devtools, close } = await openPhone(browser)
  await page.goto(`${address}/#/adminPackage/pages/mall/goodsspu/list`)
  await page.locator('.list-part > li').first().waitFor()
  await page.evaluate(() => {
    const gaps: number[] = []
    let before = performance.now()
    const look = (now: number) => {
      gaps.push(now - before)
      before = now
      requestAnimationFrame(look)
    }
    requestAnimationFrame(look)
    Object.assign(window, { gaps })
  })
  for (const yDistance of [-20_000, 10_000, -20_000])
    await devtools.send('Input.synthesizeScrollGesture', { x: 180, y: 400, yDistance, speed: 8000 })
  const gaps = await page.evaluate(() => (window as unknown as { gaps: number[] }).gaps)
  await close()
  return { frames: gaps.length, late: gaps.filter((gap) => gap > 25).length }
}

async function measureMemory(browser: Browser, address: string) {
  const { page, devtools, close } = await openPhone(browser)
  await page.goto(address, { waitUntil: 'networkidle' })
  const used = async () => {
    // Some objects can only be freed after others, so the garbage collection runs three times.
    for (let round = 0; round < 3; round++) await devtools.send('HeapProfiler.collectGarbage')
    return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1024
  }
  const visit = async (times: number) => {
    for (let time = 0; time < times; time++) {
      await page.evaluate(() => window.router.open('adminPackage/pages/mall/order/detail'))
      await page.waitForFunction(() => document.querySelectorAll('.frame h1').length === 2)
      await page.evaluate(() => window.router.back())
      await page.waitForFunction(() => document.querySelectorAll('.frame').length === 1)
    }
  }
  await visit(5)
  const before = await used()
  await visit(50)
  const grown = (await used()) - before
  await close()
  return { before, grown }
}

async function repeat<Value>(times: number, measure: () => Promise<Value>): Promise<Value[]> {
  const values: Value[] = []
  for (let time = 0; time < times; time++) values.push(await measure())
  return values
}

export async function runBenchmarks() {
  const [app, tryout, floor] = [
    await buildAndServe(),
    await buildAndServe(fixture),
    await buildAndServe(bare),
  ]
  stored = await createLoginStorage(app.address, 'owner')
  const browser = await chromium.launch({ executablePath: findChromium() })

  const starts = await repeat(9, async () => ({
    workbench: await measureFirstScreen(browser, app.address),
    login: await measureFirstScreen(browser, app.address, {}),
    bare: await measureFirstScreen(browser, floor.address),
  }))
  const compare = (page: 'workbench' | 'login', what: 'painted' | 'usable') => {
    const [own, least] = [
      median(starts.map((start) => start[page][what])),
      median(starts.map((start) => start.bare[what])),
    ]
    return `${(own / least).toFixed(2)} x a bare page (${own.toFixed(0)} ms to ${least.toFixed(0)} ms)`
  }
  const list = await measureScrolling(browser, tryout.address)
  const heap = await measureMemory(browser, tryout.address)
  console.table({
    'first paint, processor 4 x slower': compare('workbench', 'painted'),
    'usable, processor 4 x slower': compare('workbench', 'usable'),
    'login page usable, processor 4 x slower': compare('login', 'usable'),
    'first load, compressed': `${((await measureFirstLoad(browser, app.address)) / 1000).toFixed(0)} kB`,
    'from tap to drawn, first time': `${median(await repeat(7, () => measureFirstOpening(browser, tryout.address))).toFixed(0)} ms`,
    'late frames in a list of 5,000 rows': `${list.late} of ${list.frames}`,
    'memory after 50 pages': `${heap.grown.toFixed(0)} kB more than ${heap.before.toFixed(0)} kB`,
  })
  await browser.close()
  for (const server of [app, tryout, floor]) await server.close()
}
