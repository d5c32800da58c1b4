const isFunction = ({ type }) => /Function/.test(type)

/** Array methods that call their callback immediately, as in `keys.map((key) => t(key))`. */
const listMethods = /^(map|flatMap|forEach|filter|find|some|every|reduce|from)$/
const runsAtOnce = (run) =>
  run.parent.callee === run ||
  (run.parent.type === 'CallExpression' && listMethods.test(run.parent.callee.property?.name))

/**
 * Whether a function runs only once, while a page is set up. True for composables such as `useFigures` and for default values of
 * props.
 */
const runsAtSetup = (run) =>
  /^use[A-Z]/.test(run.id?.name ?? run.parent.id?.name) ||
  /^(define|withDefaults)/.test(run.parent.type === 'Property' && run.parent.parent.parent.callee?.name)

/** Whether code runs only once, when its module is loaded or its page is set up. */
function isDoneOnce({ parent }) {
  if (!parent) return true
  if (isFunction(parent) && !runsAtOnce(parent)) return runsAtSetup(parent)
  return isDoneOnce(parent)
}

/** Lint rule: forbids translating a text only once. The text would stay in the old language when the user selects another one. */
export const noEarlyTranslations = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      once: 'This text would keep its language when the user changes it. Translate it in the template, a computed or a function.',
    },
  },
  create: (context) => ({
    ImportDeclaration(node) {
      if (!/(^|\/)locales$/.test(node.source.value)) return
      const calls = context.sourceCode
        .getDeclaredVariables(node)
        .filter(({ name }) => name === 't' || name === 'label')
        .flatMap(({ references }) => references)
        // Translations in a template are allowed, because they run again each time the page is drawn.
        .filter(
          ({ identifier, vueUsedInTemplate }) =>
            !vueUsedInTemplate && identifier.parent.callee === identifier,
        )
        .map(({ identifier }) => identifier.parent)
      for (const call of calls.filter(isDoneOnce)) context.report({ node: call, messageId: 'once' })
    },
  }),
}
