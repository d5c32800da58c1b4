const styles = /(?<=<style[^>]*>).*?(?=<\/style>)/gs
const colour = /#[\da-f]{3,8}\b|\b(rgb|hsl)a?\(/gi

/**
 * Lint rule: styles of pages can only use the colours of src/look/tokens.css. Names of colours are also allowed, because CSS
 * masks need `black`.
 */
export const tokenColours = {
  meta: { schema: [] },
  create: ({ report, sourceCode }) => ({
    Program() {
      for (const style of sourceCode.text.matchAll(styles))
        for (const { index } of style[0].matchAll(colour))
          report({
            loc: sourceCode.getLocFromIndex(style.index + index),
            message: 'Use a colour of src/look/tokens.css, such as var(--ink).',
          })
    },
  }),
}
