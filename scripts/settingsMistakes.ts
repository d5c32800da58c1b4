import process from 'node:process'
import { defaults, pagesAndPictures, services } from '../src/config'
import { appSettings } from '../src/pages'

type Settings = Record<string, unknown>

/** Rule for a text: a check of its format, and how to describe the format in a message. */
type Rule = [format: Pick<RegExp, 'test'>, description: string]

/** Checks that a text is an address that begins as described by a regular expression. */
const addressFormat = (start: RegExp) => ({
  test: (text: string) => start.test(text) && !/\s/.test(text) && URL.canParse(text, 'https://my-shop.com'),
})

const browserAddress: Rule = [
  addressFormat(/^(https?:\/\/[^/]|\/(?!\/))/i),
  'an address without spaces that begins with "https://", "http://" or "/"',
]

/** Phones need https addresses, because "/" would be the phone itself. */
const phoneAddress: Rule = [
  addressFormat(/^https:\/\/[^/]/i),
  'an address without spaces that begins with "https://"',
]

/** Checks that a text is Base64 of "id:secret", without a line break. The secret can be empty. */
const credentialFormat = {
  test(text: string) {
    const decoded = Buffer.from(text, 'base64').toString()
    return Buffer.from(decoded).toString('base64') === text && /^[^\s:]+:.*$/.test(decoded)
  },
}

/** Settings that every deployment needs. */
const required = ['tenant_id', 'clientCredential', 'basePath', 'securityKey']

const key: Rule = [/^\S(.*\S)?$/, 'a key without spaces at its ends']

const posterPictures = ['wheelPoster.background', 'wheelPoster.qrCode', 'wheelPoster.avatar']

const textRules = (address: Rule): Record<string, Rule> => ({
  ...Object.fromEntries([...services, ...pagesAndPictures, ...posterPictures].map((name) => [name, address])),
  tenant_id: [/^\S+$/, 'the id of your tenant, without spaces'],
  clientCredential: [
    credentialFormat,
    'Base64 of "id:secret", the credentials of the app at the back end: see PUBLISHING.md',
  ],
  signingKey: key,
  packageSigningKey: key,
  map_global_key: key,
  pushKey: key,
  securityKey: [/^\S{16}$/, 'the key of the back end: 16 characters without spaces'],
  // Otherwise, a private key that was copied by mistake would be published with the app.
  updateKey: [
    /^[\w+/]{43}=$/,
    'the public key with 44 characters, not the content of update.pem: see PUBLISHING.md',
  ],
})

const typeDescriptions: Record<string, string> = {
  string: 'a text in quotation marks',
  number: 'a number without quotation marks',
  boolean: 'true or false, without quotation marks',
  list: 'a list in square brackets',
}

const typeOf = (value: unknown) => (Array.isArray(value) ? 'list' : value === null ? 'null' : typeof value)

const letterPairs = (name: string) => Array.from(name.toLowerCase().matchAll(/(?=(..))/g), ([, pair]) => pair)

/** Returns how similar two names are, from 0 to 1: the share of letter pairs that both have. */
function similarity(a: string, b: string) {
  const [pairs, others] = [letterPairs(a), letterPairs(b)]
  return (2 * pairs.filter((pair) => others.includes(pair)).length) / (pairs.length + others.length)
}

const mostSimilar = (name: string, names: string[]) =>
  names.reduce((best, other) => (similarity(name, other) > similarity(name, best) ? other : best))

/**
 * Returns a message for each mistake in the settings of a deployment. Takes the valid names and types from the default settings.
 */
export function findSettingsMistakes(settings: Settings, { forPhones = false } = {}): string[] {
  const rules = textRules(forPhones ? phoneAddress : browserAddress)

  function checkObject(object: Settings, defaultObject: Settings, prefix = ''): string[] {
    const names = Object.keys(defaultObject)
    // Missing endpoints have default values, unlike missing parts of other settings.
    const missing = prefix === 'endpoints.' ? [] : names.filter((name) => !(name in object))
    return [
      ...Object.entries(object).flatMap(([name, value]) =>
        names.includes(name)
          ? checkValue(prefix + name, value, defaultObject[name])
          : `"${prefix}${name}" doesn't exist. Did you mean "${prefix}${mostSimilar(name, names)}"?`,
      ),
      ...missing.map((name) => `"${prefix}${name}" is missing.`),
    ]
  }

  function checkValue(name: string, value: unknown, defaultValue: unknown): string[] {
    const type = typeOf(defaultValue)
    if (typeOf(value) !== type)
      return [`"${name}" must be ${typeDescriptions[type] ?? `like this: ${JSON.stringify(defaultValue)}`}.`]
    if (type === 'object') return checkObject(value as Settings, defaultValue as Settings, `${name}.`)
    // An empty text means that the deployment doesn't use a feature.
    const isUnused = value === '' && !required.includes(name)
    const rule = rules[name]
    return !rule || isUnused || rule[0].test(String(value)) ? [] : [`"${name}" must be ${rule[1]}.`]
  }

  return checkObject({ ...defaults, ...settings }, { ...defaults })
}

/** Returns a message if app stores or Android Studio would refuse the id of the phone apps. */
export const findAppIdMistakes = (id: string = appSettings.phoneAppId): string[] =>
  /^[a-z][a-z\d]*(\.[a-z][a-z\d]*)+$/i.test(id)
    ? []
    : [`"phoneAppId" in src/pages/index.ts must be an id like "com.myshop.admin", without "-" and "_".`]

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
