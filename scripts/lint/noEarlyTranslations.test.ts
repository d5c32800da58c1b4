/*
 * Runs the rule through ESLint's `Linter` on short snippets: the first group must give exactly one
 * problem each, the second none.
 */
import { Linter } from 'eslint'
import { expect, test } from 'vitest'
import { noEarlyTranslations } from './noEarlyTranslations.js'

const config = {
  plugins: { local: { rules: { noEarlyTranslations } } },
  rules: { 'local/noEarlyTranslations': 'error' },
}
/**
 * The rule only follows names imported from a path ending in `locales`, so without this import no
 * snippet would be reported.
 */
const problemsIn = (code: string) =>
  new Linter().verify(`import { label, t } from '@/locales'\n${code}`, config as Linter.Config)

// In the `tabs` case, `map` runs its callback at once, so the search continues outwards to the
// module, which loads once.
test.each([
  "const title = t('a')",
  "const tabs = [1, 2].map((value) => ({ value, label: t('a') }))",
  "const { title = t('a') } = defineProps()",
  "withDefaults(defineProps(), { title: () => t('a') })",
  "const entries = ref([{ text: label('a') }])",
  "export function useFigures() { const note = t('a'); return computed(() => note) }",
  "const useFigures = () => [t('a')]",
  "const title = (() => t('a'))()",
])('reports a translation that runs only once: %s', (code) => {
  expect(problemsIn(code)).toMatchObject([{ messageId: 'once' }])
})

// `const titleOf = t` passes because the rule checks only calls of `t`.
test.each([
  "const title = computed(() => t('a'))",
  "const tabs = computed(() => [1, 2].map((value) => ({ value, label: t('a') })))",
  "const save = useAction(async () => { toast(t('a')) })",
  "function useScan() { return { refuse: () => toast(t('a')) } }",
  "function show(text = t('a')) {}",
  "const menu = { title: () => t('a') }",
  'const titleOf = t',
])('allows a translation that can run again after a language change: %s', (code) => {
  expect(problemsIn(code)).toEqual([])
})
