import type { Page } from 'playwright-core'

const controlKeys: Record<string, { key: string; text?: string; windowsVirtualKeyCode: number }> = {
  '\n': { key: 'Enter', text: '\r', windowsVirtualKeyCode: 13 },
  '\t': { key: 'Tab', windowsVirtualKeyCode: 9 },
  ' ': { key: ' ', text: ' ', windowsVirtualKeyCode: 32 },
  '⇧': { key: 'Shift', windowsVirtualKeyCode: 16 },
  '⌫': { key: 'Backspace', windowsVirtualKeyCode: 8 },
}
/**
 * Types a code like a hand-held scanner. The keys are 10 ms apart, also on a busy computer. "…" stands for a pause of 0.3 seconds.
 * With `[start, words]`, a Chinese input method types these words instead of the start of the code.
 */
export async function scan(page: Page, code: string, [start, words]: [string, string] = ['', '']) {
  const devTools = await page.context().newCDPSession(page)
  let timestamp = Date.now() / 1000 - code.length / 100
  for (const [at, char] of [...code].entries()) {
    timestamp += char === '…' ? 0.3 : 0.01
    if (char === '…') continue
    const place = /\d/.test(char) ? { code: `Digit${char}` } : { code: `Key${char}`, modifiers: 8 }
    const converted = { key: 'Process', ...place }
    const key = at < start.length ? converted : (controlKeys[char] ?? { key: char, text: char })
    for (const type of ['keyDown', 'keyUp'] as const)
      await devTools.send('Input.dispatchKeyEvent', { ...key, type, timestamp })
    if (at === start.length - 1) await devTools.send('Input.insertText', { text: words })
  }
}
