const styles = /(?<=<style[^>]*>).*?(?=<\/style>)/gs
const colour = /#[\da-f]{3,8}\b|\b(rgb|hsl)a?\(/gi

/** Keeps the colours of a page's styles to those of the look. A mask has none: it says `black`. */
export const tokenColours = {
  meta: { schema: [] },
  create: ({ report, sourceCode }) => ({
    Program() {
      for (const style of sourceCode.text.matchAll(styles))
        for (const { index } of style[0].matchAll(colour))
          report({
            loc: sourceCode.getLocFromIndex(style.index + index),
            message: 'Take a colour of src/look/tokens.css, such as var(--ink).',
          })
    },
  }),
}
