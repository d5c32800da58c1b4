/** How the records of a tree name their fields. */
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
 * The nodes that `path` names, each by its id or by a record that holds it. A path may begin below the top, unless
 * `topOnly` is set. Nothing when its last node is not in the tree.
 */
export function findKnownNodesOnPath<Node extends object>(
  path: readonly (string | number | object)[],
  tree: readonly Node[],
  fields: TreeFields & { topOnly?: boolean } = {},
): Node[] | undefined {
  const nodes = fields.topOnly ? tree : flattenTree(tree, fields)
  // Identifiers come as numbers and as texts.
  const byId = new Map(nodes.map((node) => [String(nodeValue(node, fields)), node]))
  const found = path.map((step) =>
    byId.get(String(typeof step === 'object' ? nodeValue(step, fields) : step)),
  )
  return found.at(-1) && found.filter((node) => node !== undefined)
}
