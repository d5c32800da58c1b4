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
  ['that begins at a top node', ['1', '11', '111'], {}, '水果/苹果/红富士'],
  ['with ids as numbers', [1, 11], {}, '水果/苹果'],
  ['with records instead of ids', [{ id: '2' }], {}, '粮油'],
  ['that begins at a lower node', ['11'], {}, '苹果'],
  ['that begins at a lower node if only top nodes are allowed', ['11'], { topOnly: true }, undefined],
  ['whose last node is missing', ['1', '12'], {}, undefined],
  ['without ids', [], {}, undefined],
])('looks up a tree path %s', (_, path, fields, names) => {
  const nodes = findKnownNodesOnPath<{ name: string }>(path, tree, fields)
  expect(nodes?.map(({ name }) => name).join('/')).toBe(names)
})
