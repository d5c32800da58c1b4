import vue from 'eslint-plugin-vue'
import globals from 'globals'
import tseslint from 'typescript-eslint'
import { areaBoundaries } from './scripts/lint/areaBoundaries.js'
import { noEarlyTranslations } from './scripts/lint/noEarlyTranslations.js'
import { noPersonalQueries } from './scripts/lint/noPersonalQueries.js'
import { safeSaves } from './scripts/lint/safeSaves.js'
import { tokenColours } from './scripts/lint/tokenColours.js'

const outsidePlatform = {
  globals: [
    ...['fetch', 'XMLHttpRequest'].map((name) => ({
      name,
      message: 'Call a request function of api/, or use @/platform/http.',
    })),
    ...['localStorage', 'sessionStorage'].map((name) => ({
      name,
      message: 'Use the functions of @/store, or @/platform/storage.',
    })),
    ...['alert', 'confirm', 'prompt'].map((name) => ({
      name,
      message: 'Import it from @/platform/dialogs.',
    })),
    { name: 'history', message: 'Use @/platform/router.' },
  ],
  imports: [
    {
      group: ['@capacitor/*'],
      message: 'Use the functions of @/platform. Only they may call the plug-ins of the phone.',
    },
    {
      group: ['vant'],
      importNamePattern: '^(show|close|set).*(Toast|Dialog|Notify|ImagePreview)',
      message: 'Use @/platform/dialogs.',
    },
  ],
}

/**
 * Lint rule: pages must get the shop id from @/api/chosenShop, not from the store. With the wrong shop id, money could be booked
 * to another shop.
 */
const shopOfTheirOwn = [
  ['currentShop', '/^ids?$/'],
  ['getUser', '"shopId"'],
].flatMap(([read, field]) =>
  [
    `MemberExpression[object.callee.name="${read}"][property.name=${field}]`,
    `VariableDeclarator[init.callee.name="${read}"] > ObjectPattern > Property[key.name=${field}]`,
  ].map((selector) => ({
    selector,
    message:
      'Use @/api/chosenShop. It has a function for each case: the shop of a record, the current shop, all shown shops ' +
      "and the user's own shop.",
  })),
)

/** Safari before version 16.4 can't load a file that contains a lookbehind. */
const lookbehind = {
  selector: 'Literal[regex.pattern=/\\(\\?<[=!]/]',
  message: 'iPhones with iOS 15 fail on `(?<=` and `(?<!`. Use a group, and keep its text with `$1`.',
}

/**
 * Matches assertions that read the page only once, e.g. `expect(await rows.count())`. They fail if the page is drawn a moment
 * later.
 */
const readTooEarly = ['callee', 'callee.object.callee', 'callee.object.object.callee']
  .map((path) => `[${path}.name="expect"]`)
  .map(
    (expect) =>
      `${expect} [callee.property.name=/^(count|(inner|all)\\w+|textContent|getAttribute|inputValue|is[A-Z]\\w+)$/]`,
  )
  .join()

export default tseslint.config(
  { ignores: ['dist', 'android', 'ios', '.cache'] },
  ...tseslint.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    languageOptions: { globals: { ...globals.browser, ...globals.node } },
    rules: {
      'no-console': ['error', { allow: ['error'] }],
      eqeqeq: ['error', 'smart'],
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/consistent-type-imports': ['error', { disallowTypeAnnotations: false }],
      // Props don't need a default value, because their types say that a missing prop is `undefined`.
      'vue/require-default-prop': 'off',
      'vue/multi-word-component-names': 'off',
    },
  },
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: tseslint.parser } } },
  {
    files: ['src/**'],
    ignores: ['src/platform/**', '**/*.test.ts'],
    rules: {
      'no-restricted-globals': ['error', { globals: outsidePlatform.globals, checkGlobalObject: true }],
      'no-restricted-imports': ['error', { patterns: outsidePlatform.imports }],
    },
  },
  {
    files: ['src/common/**'],
    ignores: ['**/*.test.ts'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          patterns: [
            ...outsidePlatform.imports,
            {
              group: ['@/*', '../*', 'vue'],
              message:
                'Functions in common/ must not depend on the rest of the app. Use @/platform for dialogs and the phone, ' +
                '@/store for stored data, @/api for requests and @/components for shared parts of pages.',
            },
          ],
        },
      ],
    },
  },
  // The next block replaces this rule for most files, so it contains `lookbehind`, too.
  { files: ['src/**'], rules: { 'no-restricted-syntax': ['error', lookbehind] } },
  {
    files: ['src/**'],
    ignores: ['src/api/{chosenShop,clients/rest}.ts', 'src/store/**', '**/*.test.ts'],
    rules: {
      'no-restricted-syntax': ['error', lookbehind, ...shopOfTheirOwn],
      'vue/no-restricted-syntax': ['error', ...shopOfTheirOwn],
    },
  },
  // Styles of pages must be scoped, so that two pages can use the same class names.
  {
    files: ['src/areas/**/*.vue'],
    rules: { 'vue/enforce-style-attribute': ['error', { allow: ['scoped'] }], 'app/tokenColours': 'error' },
  },
  {
    files: ['src/**'],
    plugins: {
      app: { rules: { areaBoundaries, tokenColours, noPersonalQueries, safeSaves, noEarlyTranslations } },
    },
    rules: {
      'app/areaBoundaries': 'error',
      'app/noPersonalQueries': 'error',
      'app/noEarlyTranslations': 'error',
      'app/safeSaves': 'error',
    },
  },
  // These files can import everything from the `shell` area, because they start the app's login or show the area's pages and
  // components.
  {
    files: ['src/main.ts', 'src/areas/index.ts', 'src/components/gallery/**'],
    rules: { 'app/areaBoundaries': ['error', { whole: ['shell'] }] },
  },
  {
    files: ['src/platform/log.ts', '**/*.test.ts', 'scripts/**', 'bench/**', 'sandbox/**', 'tests/**'],
    rules: { 'no-console': 'off' },
  },
  {
    files: ['tests/**/*.test.ts'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          name: 'vitest',
          importNames: ['expect'],
          message:
            'Import it from tests/browser.ts. That version also waits until a page shows the expected content.',
        },
      ],
      'no-restricted-syntax': [
        'error',
        {
          selector: readTooEarly,
          message: 'Write `await expect(locator).to…`. It waits until the page has been drawn.',
        },
      ],
    },
  },
  // Prettier already formats the code, so the layout rules of the Vue plug-in are off.
  {
    rules: Object.fromEntries(
      Object.keys(vue.configs['no-layout-rules'].rules ?? {}).map((rule) => [rule, 'off']),
    ),
  },
)
