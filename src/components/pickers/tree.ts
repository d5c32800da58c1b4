/** Names of the fields that hold the value, children and label of a tree node. */
export interface TreeFields {
  valueName?: string
  childName?: string
  labelName?: string
}

const readField = (node: object, name: string) => (node as Record<string, unknown>)[name]

export const nodeValue = (node: object, { valueName = 'id' }: TreeFields = {}): string =>
  readField(node, valueName) as string

export const nodeLabel = (node: object, { labelName = 'name' }: TreeFields = {}): string =>
  String(readField(node, labelName) ?? '')

export const nodeChildren = <Node extends object>(
  node: Node,
  { childName = 'children' }: TreeFields = {},
): readonly Node[] => (readField(node, childName) ?? []) as readonly Node[]

export const flattenTree = <Node extends object>(nodes: readonly Node[], fields?: TreeFields): Node[] =>
  nodes.flatMap((node) => [node, ...flattenTree(nodeChildren(node, fields), fields)])

/**
 * Finds the nodes of a path in a tree. Each step of `path` is the id of a node or a record with this id. With `topOnly`, only top
 * nodes are searched. Returns undefined if the last step isn't found.
 */
export function findKnownNodesOnPath<Node extends object>(
  path: readonly (string | number | object)[],
  tree: readonly Node[],
  fields: TreeFields & { topOnly?: boolean } = {},
): Node[] | undefined {
  const nodes = fields.topOnly ? tree : flattenTree(tree, fields)
  // Compares ids as text, because some back ends send ids as numbers.
  const byId = new Map(nodes.map((node) => [String(nodeValue(node, fields)), node]))
  const found = path.map((step) =>
    byId.get(String(typeof step === 'object' ? nodeValue(step, fields) : step)),
  )
  return found.at(-1) && found.filter((node) => node !== undefined)
}
