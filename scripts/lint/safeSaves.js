const isFunction = ({ type }) => /Function/.test(type)
const functionAround = ({ parent }) => (!parent || isFunction(parent) ? parent : functionAround(parent))

/** Whether a call creates a record. Functions such as `addGoods` can also update a record: `addGoods(goods, 'put')`. */
const isCreation = ({ callee, arguments: [, method] }) =>
  /^(add|new|create)(?![a-z])|Add(?=[A-Z])/.test(callee.property?.name ?? callee.name) &&
  method?.value !== 'put'

const runsAction = (run) => run.parent.callee?.name === 'useAction'

/**
 * Whether a helper such as `createAddOnce`, which prevents duplicate records, probably runs this function. The rule assumes this
 * for each callback, except that of `useAction`, and for a variable with a function that only sends a request.
 */
const isHandedOver = (run) =>
  run.parent.type === 'VariableDeclarator'
    ? run.body.type !== 'BlockStatement'
    : run.parent.type === 'CallExpression' && !runsAction(run)

/**
 * Whether a variable contains a list row. The rule assumes this for each parameter of an action (`useAction`), and for a
 * parameter named `row`, except in callbacks such as `rows.map((row) => …)`.
 */
const isRow = ({ type, node, name }) =>
  type === 'Parameter' && (runsAction(node) || (name.name === 'row' && !node.parent.callee))

/** Lint rule: saving must neither create a record twice nor overwrite the changes of colleagues. */
export const safeSaves = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      twice:
        'If the response is lost, a retry would create the record twice. Send the request with `createAddOnce` or `createSendOnce`.',
      row: 'The row may be outdated, and saving it would overwrite newer changes. Save the result of `mergeLatest`.',
    },
  },
  create: ({ report, sourceCode }) => ({
    'CallExpression[callee.name=/^unwrap/] > CallExpression.arguments'(sent) {
      const run = functionAround(sent)
      if (isCreation(sent) && !(run && isHandedOver(run))) report({ node: sent, messageId: 'twice' })
    },
    'CallExpression[callee.name=/^unwrap/] SpreadElement > Identifier'(spread) {
      const { references } = sourceCode.getScope(spread)
      const [source] = references.find(({ identifier }) => identifier === spread)?.resolved?.defs ?? []
      if (source && isRow(source)) report({ node: spread, messageId: 'row' })
    },
  }),
}
