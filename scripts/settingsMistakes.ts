import process from 'node:process'
import { defaults, pagesAndPictures, services } from '../src/config'

type Settings = Record<string, unknown>

const isObject = (value: unknown): value is Settings => value?.constructor === Object

/** Returns how to write a value with the type of the default. */
const expectedForm = (standard: unknown) =>
  ({
    string: 'a text in quotation marks',
    number: 'a number without quotation marks',
    boolean: 'true or false, without quotation marks',
  })[typeof standard as string] ??
  (Array.isArray(standard) ? 'a list in square brackets' : `like this: ${JSON.stringify(standard)}`)

const letterPairs = (name: string) => Array.from(name.toLowerCase().matchAll(/(?=(..))/g), ([, pair]) => pair)

/** Returns how similar two names are, from 0 to 1: the share of letter pairs that both have. */
function similarity(a: string, b: string) {
  const [pairs, others] = [letterPairs(a), letterPairs(b)]
  return (2 * pairs.filter((pair) => others.includes(pair)).length) / (pairs.length + others.length)
}

const mostSimilar = (name: string, names: string[]) =>
  names.reduce((best, other) => (similarity(name, other) > similarity(name, best) ? other : best))

/**
 * Returns a message for each unknown name and each value with a wrong type. For a setting that is an object, `prefix` is its name
 * with a dot.
 */
function findNameAndTypeMistakes(settings: Settings, standards: Settings, prefix = ''): string[] {
  return Object.entries(settings).flatMap(([key, value]) => {
    const name = `"${prefix}${key}"`
    if (!Object.hasOwn(standards, key))
      return `${name} doesn't exist. Did you mean "${prefix}${mostSimilar(key, Object.keys(standards))}"?`
    const standard = standards[key]
    if (isObject(standard) && isObject(value))
      return findNameAndTypeMistakes(value, standard, `${prefix}${key}.`)
    const isSameType = Array.isArray(standard)
      ? Array.isArray(value)
      : typeof value === typeof standard && !isObject(standard)
    return isSameType ? [] : `${name} must be ${expectedForm(standard)}.`
  })
}

/** Returns a message for each invalid address. Phones need https addresses, because "/" would be the phone itself. */
function findAddressMistakes(settings: Settings, names: readonly string[], forPhones: boolean): string[] {
  const valid = forPhones ? /^https:\/\/\S+$/i : /^(https?:\/\/|\/)\S*$/i
  const start = forPhones ? '"https://"' : '"https://", "http://" or "/"'
  return names.flatMap((name) => {
    const address = settings[name]
    return typeof address !== 'string' || valid.test(address)
      ? []
      : `"${name}" is "${address}". Write an address without spaces that begins with ${start}.`
  })
}

/**
 * Returns a message for each mistake in the settings of a deployment. Takes the valid names and types from the default settings.
 */
export function findSettingsMistakes(settings: Settings, { forPhones = false } = {}): string[] {
  const { securityKey, ...all }: Settings = { ...defaults, ...settings }
  // An empty address means that the deployment doesn't use this service or page.
  const filledPages = pagesAndPictures.filter((name) => all[name])
  const neededServices = services.filter((name) => forPhones || all[name])
  return [
    ...findNameAndTypeMistakes(settings, { ...defaults }),
    ...findAddressMistakes(all, [...neededServices, ...filledPages], forPhones),
    ...(typeof securityKey === 'string' && !/^\S{16}$/.test(securityKey)
      ? ['"securityKey" must have 16 characters and no spaces, and be the same as at the back end.']
      : []),
  ]
}

/**
 * Returns a message for each setting with which phones would never install another update after this one. `publicKey` is the
 * public key for the signature of the update.
 */
export const findUpdateMistakes = ({ updateKey, appId }: Settings, publicKey: string): string[] => [
  ...(updateKey
    ? []
    : [
        `"updateKey" is missing. Phones with this update would refuse all later ones. Add "updateKey": "${publicKey}".`,
      ]),
  ...(appId === '' ? ['"appId" is empty. Phones with this update would not look for later ones.'] : []),
]

/** Ends the script with an error if there are mistakes in the settings. Prints all of them, or why the settings can't be read. */
export function exitOnMistakes(source: string, find: () => string[]): void {
  let mistakes: string[]
  try {
    mistakes = find()
  } catch (error) {
    mistakes = [(error as Error).message]
  }
  if (!mistakes.length) return
  console.error(`Mistakes in ${source}:`)
  for (const mistake of mistakes) console.error(`- ${mistake}`)
  process.exit(1)
}
