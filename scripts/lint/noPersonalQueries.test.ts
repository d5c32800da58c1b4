/*
 * Lints snippets that open pages, and checks that the rule looks at the query, which is the second
 * argument, but not at the third.
 */
import { Linter } from 'eslint'
import { expect, test } from 'vitest'
import { noPersonalQueries } from './noPersonalQueries.js'

const config = {
  plugins: { local: { rules: { noPersonalQueries } } },
  rules: { 'local/noPersonalQueries': 'error' },
}
const problemsIn = (code: string) =>
  new Linter().verify(`import { open, redirect } from '@/platform/router'\n${code}`, config as Linter.Config)

// In the second case the query contains just the name `data`; the rule finds `JSON.stringify(` in
// the source it stored for that variable.
test.each([
  "open('a', { item: JSON.stringify(order) })",
  "const data = JSON.stringify(order); open('a', { id: 1, data })",
  "const query = { id, realName }; open('a', query)",
  "open('a', { staff_id, appoint_name })",
  "redirect('a', { id, name: customer.nick_name ?? '' })",
  "open('a', isNear ? { lat, lng } : {})",
])("reports personal data in a page's URL: %s", (code) => {
  expect(problemsIn(code)).toMatchObject([{ messageId: 'record' }])
})

// `user_id` is allowed because the pattern needs `name` after `user`, and `wheel.open` because its
// callee is not an imported name.
test.each([
  "open('a', { id: order.id, order_no: order.order_no, user_id }, order)",
  "open('a', {}, { realName: file.realName })",
  "const body = JSON.stringify(order); send(body); open('a', { id })",
  "wheel.open('a', { phone })",
])("allows a call that puts no personal data in a page's URL: %s", (code) => {
  expect(problemsIn(code)).toEqual([])
})
