/*
 * Checks that `parseWebUrl` normalises web addresses and rejects other schemes, even with a line
 * break inside, which URL parsing strips. Without a scheme, `//shop.example` can't be parsed.
 */
import { expect, test } from 'vitest'
import { parseWebUrl } from './addresses'

test.each([
  ['https://shop.example/a?b=1#c', 'https://shop.example/a?b=1#c'],
  ['HTTP://shop.example', 'http://shop.example/'],
  ['javascript:alert(1)', undefined],
  [' java\nscript:alert(1)', undefined],
  ['data:text/html,<script>', undefined],
  ['intent://scan#Intent;end', undefined],
  ['//shop.example', undefined],
  ['', undefined],
])('reads %j as the web address %j', (text, address) => expect(parseWebUrl(text)).toBe(address))
