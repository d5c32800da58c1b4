import { dirname, relative, resolve, sep } from 'node:path'

const src = resolve(import.meta.dirname, '../../src')

/** Folders that files of other areas are allowed to import. */
const offered = ['api', 'records']

/** Returns the area to which a file belongs, and the next part of the file's path, e.g. "api". */
function areaOf(file) {
  const [top, area, entry] = relative(src, file).split(sep)
  return top === 'areas' && entry ? { area, entry } : {}
}

/** Returns the imported path. In template strings, `*` replaces the expressions. */
const importedAddress = ({ type, value, quasis }) =>
  type === 'TemplateLiteral' ? quasis.map((part) => part.value.cooked).join('*') : String(value)

/**
 * Lint rule: a file can only import `api/` and `records/` of other areas. Areas in the option `whole` can be imported completely.
 */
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
        `Other areas may import only api/ and records/ of "${area}". Open its pages with @/platform/router, ` +
        'and move components that several areas need to src/components.'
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
