/** Matches the names of fields with personal data, e.g. `phone` or `id_card`. */
const personal =
  /(real|nick|user|patient|staff|worker|appoint)_?name\b|\bconsignee|phone|mobile|tel_num|address|id_?card|birth|\b(lat|lng|latitude|longitude)\b/i
const isText = /^JSON\.stringify\b/

/**
 * Lint rule: forbids personal data in a page's URL, because the browser stores URLs in its history. Pages should get an id
 * instead.
 */
export const noPersonalQueries = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      record:
        "The browser's history would keep this personal data. Pass it as the third argument of `open` and read it with `useOpenerData()`.",
    },
  },
  create({ report, sourceCode }) {
    const openers = new Set()
    /** Variables that contain an object or JSON text. The key is the variable's name, the value is the source code after "=". */
    const made = new Map()

    function check({ callee, arguments: [, query] }) {
      if (!query || !openers.has(callee.name)) return
      const text = sourceCode.getText(query)
      const parts = [text, ...(text.match(/\w+/g) ?? []).map((name) => made.get(name) ?? '')]
      if (parts.some((part) => personal.test(part) || part.includes('JSON.stringify(')))
        report({ node: query, messageId: 'record' })
    }
    const script = {
      ImportDeclaration({ source, specifiers }) {
        if (!/platform\/router$/.test(source.value)) return
        for (const { imported, local } of specifiers)
          if (/^(open|redirect|relaunch)$/.test(imported?.name)) openers.add(local.name)
      },
      VariableDeclarator({ id, init }) {
        const text = init ? sourceCode.getText(init) : ''
        if (init?.type === 'ObjectExpression' || isText.test(text)) made.set(id.name, text)
      },
      CallExpression: check,
    }
    const { defineTemplateBodyVisitor } = sourceCode.parserServices
    return defineTemplateBodyVisitor?.({ CallExpression: check }, script) ?? script
  },
}
