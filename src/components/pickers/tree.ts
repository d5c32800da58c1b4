/** How the records of a tree name their fields. */
export interface TreeFields {
  valueName?: string
  childName?: string
  labelName?: string
}

const fieldOf = (node: object, name: string) => (node as Record<string, unknown>)[name]

export const valueOf = (node: object, { valueName = 'id' }: TreeFields = {}) =>
  fieldOf(node, valueName) as string

export const labelOf = (node: object, { labelName = 'name' }: TreeFields = {}) =>
  String(fieldOf(node, labelName) ?? '')

export const childrenOf = <Node extends object>(node: Node, { childName = 'children' }: TreeFields = {}) =>
  (fieldOf(node, childName) ?? []) as readonly Node[]

export const withAllBelow = <Node extends object>(nodes: readonly Node[], fields?: TreeFields): Node[] =>
  nodes.flatMap((node) => [node, ...withAllBelow(childrenOf(node, fields), fields)])

/**
 * The nodes that `path` names, each by its id or by a record that holds it. A path may begin below the top, unless
 * `topOnly` is set. Nothing when its last node is not in the tree.
 */
export function nodesOn<Node extends object>(
  path: readonly (string | number | object)[],
  tree: readonly Node[],
  fields: TreeFields & { topOnly?: boolean } = {},
): Node[] | undefined {
  const nodes = fields.topOnly ? tree : withAllBelow(tree, fields)
  // Identifiers come as numbers and as texts.
  const byId = new Map(nodes.map((node) => [String(valueOf(node, fields)), node]))
  const found = path.map((step) => byId.get(String(typeof step === 'object' ? valueOf(step, fields) : step)))
  return found.at(-1) && found.filter((node) => node !== undefined)
}
