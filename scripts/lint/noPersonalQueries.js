/** What tells of a person, as fields are called here and at the back ends. */
const personal =
  /(real|nick|user|patient|staff|worker|appoint)_?name\b|\bconsignee|phone|mobile|tel_num|address|id_?card|birth|\b(lat|lng|latitude|longitude)\b/i
const isText = /^JSON\.stringify\b/

/** An address stays in the browser's history, so pages are opened with numbers and codes, not with people's data. */
export const noPersonalQueries = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      record:
        'This would stay in the history of the browser. Hand it over as the third argument of `open`, for `useOpenerData()`.',
    },
  },
  create({ report, sourceCode }) {
    const openers = new Set()
    /** Queries, and records as text, that are made before the page is opened. */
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
