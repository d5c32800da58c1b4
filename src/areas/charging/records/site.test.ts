/*
 * Sends a site through the URL query and back, and checks that unusable queries give no site.
 */
import { expect, test } from 'vitest'
import { parseQuery, queryText } from '@/common/query'
import { siteFromQuery, toSiteQuery } from './site'

test('passes only the id and name of a charging site to its dashboard, not the bank account', () => {
  // The "&" in the name would split the query if it weren't encoded.
  const shop = { id: '1854808000000000005', name: '城东&新能源', settlementAccount: '1102020000012345678' }
  const open = (query: string) => siteFromQuery(parseQuery(query))
  expect(open(queryText(toSiteQuery(shop)))).toEqual({ id: shop.id, name: shop.name })
  // The last query holds valid JSON, but without an id.
  for (const broken of ['', 'name=1', 'shop=', 'shop=%7B', 'shop=null', 'shop=%7B%22name%22:1%7D'])
    expect(open(broken)).toBeUndefined()
})
