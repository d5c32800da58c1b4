import type { TongueDiagnosis } from './inspectionReport'

const keywordText = (name: string, word?: string | null) => (word ? `${name}:${word}` : '')

/** One of the results of a tongue test, e.g. the colour. */
interface TongueReading {
  name: string
  value?: string | null
  keyword: string
}

export const qieTuList = (diagnose: TongueDiagnosis): TongueReading[] => [
  { name: '舌色', value: diagnose.sheSe, keyword: keywordText('舌色', diagnose.sheSeKeyword) },
  { name: '苔色', value: diagnose.sheTaiYanSe, keyword: keywordText('苔色', diagnose.taiSeKeyword) },
  { name: '苔质', value: diagnose.taiZhi, keyword: keywordText('苔质', diagnose.taiZhiKeyword) },
  { name: '舌型', value: diagnose.sheXing, keyword: keywordText('舌型', diagnose.sheXingKeyword) },
]

/** Returns the explanations of the test results. Some results have several explanations, others none. */
export function tongueExplanations(diagnose: TongueDiagnosis): { name: string; text?: string | null }[] {
  const { sheSeExplain, taiSeExplain, taiZhiExplain, sheXingExplain } = diagnose
  const texts = (list: TongueDiagnosis['taiZhiExplain']) => (list ?? []).map(({ desc }) => desc)
  const explained = [[sheSeExplain], [taiSeExplain], texts(taiZhiExplain), texts(sheXingExplain)]
  return qieTuList(diagnose).flatMap(({ name, value }, at) =>
    explained[at]!.filter(Boolean).map((text) => ({ name, text: value ? `${value}：${text}` : text })),
  )
}
