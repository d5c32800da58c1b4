import { dirname, relative, resolve, sep } from 'node:path'

const src = resolve(import.meta.dirname, '../../src')

/** What areas have for each other. */
const offered = ['api', 'records']

/** The area that a file lies in, and the folder or file by which it is entered. */
function areaOf(file) {
  const [top, area, entry] = relative(src, file).split(sep)
  return top === 'areas' && entry ? { area, entry } : {}
}

/** The address that is imported, with a star for what is only known when the app runs. */
const importedAddress = ({ type, value, quasis }) =>
  type === 'TemplateLiteral' ? quasis.map((part) => part.value.cooked).join('*') : String(value)

/** Keeps areas to what others offer, however they spell it. The option `whole` names areas that lie open. */
export const areaBoundaries = {
  meta: { schema: [{ type: 'object', properties: { whole: { type: 'array' } } }] },
  create(context) {
    const home = areaOf(context.filename).area
    const { whole = [] } = context.options[0] ?? {}

    function check({ source }) {
      const address = source ? importedAddress(source) : ''
      if (!/^(@|\.\.?)\//.test(address)) return
      const { area, entry } = areaOf(resolve(dirname(context.filename), address.replace(/^@/, src)))
      if (!area || area === home || whole.includes(area) || offered.includes(entry)) return
      const message =
        `Only api/ and records/ of "${area}" are there for others. Open its pages with @/platform/router; ` +
        'what several areas draw with belongs to src/components.'
      context.report({ node: source, message })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
      TSImportType: check,
    }
  },
}
