import { expect, test } from 'vitest'
import { findKnownNodesOnPath } from './tree'

const tree = [
  {
    id: '1',
    name: '水果',
    children: [{ id: '11', name: '苹果', children: [{ id: '111', name: '红富士' }] }],
  },
  { id: '2', name: '粮油', children: [] },
]

test.each([
  ['from the top', ['1', '11', '111'], {}, '水果/苹果/红富士'],
  ['as numbers', [1, 11], {}, '水果/苹果'],
  ['as records', [{ id: '2' }], {}, '粮油'],
  ['from below the top', ['11'], {}, '苹果'],
  ['from below the top where that is not wanted', ['11'], { topOnly: true }, undefined],
  ['with a last node that is gone', ['1', '12'], {}, undefined],
  ['without any node', [], {}, undefined],
])('a path %s', (_, path, fields, names) => {
  const nodes = findKnownNodesOnPath<{ name: string }>(path, tree, fields)
  expect(nodes?.map(({ name }) => name).join('/')).toBe(names)
})
