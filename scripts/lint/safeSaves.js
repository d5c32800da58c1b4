const isFunction = ({ type }) => /Function/.test(type)
const functionAround = ({ parent }) => (!parent || isFunction(parent) ? parent : functionAround(parent))

/** Some have one function for what is new and what is stored: `addGoods(goods, 'put')`. */
const isCreation = ({ callee, arguments: [, method] }) =>
  /^(add|new|create)(?![a-z])|Add(?=[A-Z])/.test(callee.property?.name ?? callee.name) &&
  method?.value !== 'put'

const runsAction = (run) => run.parent.callee?.name === 'useAction'

/** `createAddOnce` and the like send what they are given; so may whoever is handed a function that only sends. */
const isHandedOver = (run) =>
  run.parent.type === 'VariableDeclarator'
    ? run.body.type !== 'BlockStatement'
    : run.parent.type === 'CallExpression' && !runsAction(run)

/** What a tap on a row hands over, however it is called, and what else is called a row. */
const isRow = ({ type, node, name }) =>
  type === 'Parameter' && (runsAction(node) || (name.name === 'row' && !node.parent.callee))

/** What is saved must neither be there twice nor undo what colleagues have changed. */
export const safeSaves = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      twice:
        'After a lost answer the next try would add it once more. Send it by `createAddOnce`, or by `createSendOnce`.',
      row: 'A row may be old, and would undo what has changed since. Save what `mergeLatest` makes of it.',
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
