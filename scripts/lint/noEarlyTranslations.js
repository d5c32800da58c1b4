const isFunction = ({ type }) => /Function/.test(type)

/** `keys.map((key) => t(key))` does its work at once. */
const listMethods = /^(map|flatMap|forEach|filter|find|some|every|reduce|from)$/
const runsAtOnce = (run) =>
  run.parent.callee === run ||
  (run.parent.type === 'CallExpression' && listMethods.test(run.parent.callee.property?.name))

/** So does `useFigures` while its page is set up, and so does what gives a property its default. */
const runsAtSetup = (run) =>
  /^use[A-Z]/.test(run.id?.name ?? run.parent.id?.name) ||
  /^(define|withDefaults)/.test(run.parent.type === 'Property' && run.parent.parent.parent.callee?.name)

/** Whether something is done once: while its module is read or its page is set up. */
function isDoneOnce({ parent }) {
  if (!parent) return true
  if (isFunction(parent) && !runsAtOnce(parent)) return runsAtSetup(parent)
  return isDoneOnce(parent)
}

/** A text keeps the language that it was asked for in, so it is asked for whenever it is drawn. */
export const noEarlyTranslations = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      once: 'This text would not follow the language. Ask for it in the template, a computed or a function.',
    },
  },
  create: (context) => ({
    ImportDeclaration(node) {
      if (!/(^|\/)locales$/.test(node.source.value)) return
      const calls = context.sourceCode
        .getDeclaredVariables(node)
        .filter(({ name }) => name === 't' || name === 'label')
        .flatMap(({ references }) => references)
        // What the template asks for is asked for at each drawing.
        .filter(
          ({ identifier, vueUsedInTemplate }) =>
            !vueUsedInTemplate && identifier.parent.callee === identifier,
        )
        .map(({ identifier }) => identifier.parent)
      for (const call of calls.filter(isDoneOnce)) context.report({ node: call, messageId: 'once' })
    },
  }),
}
