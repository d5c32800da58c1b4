import { isOn } from '@/common/codes'
import type { Code, Switch } from '@/common/codes'

export interface DiagnosticLabel {
  id?: string
  labelName?: string | null
  optionName: string
}

export interface SuggestedGoods {
  id: string
  name: string
  picUrls?: string[] | null
  priceDown?: Code | null
}

export interface SuggestedProject {
  name: string
  suggestGoods?: SuggestedGoods[] | null
}

/** What the tested person is like by nature, and what that asks for. */
export interface Physique {
  image?: string | null
  title?: string | null
  resultTitle?: string | null
  caution?: string | null
  definition?: string | null
  discomfort?: string | null
  food?: string | null
  sport?: string | null
}

/** What a tongue tells. */
export interface TongueDiagnosis {
  sheSe?: string | null
  sheTaiYanSe?: string | null
  taiZhi?: string | null
  sheXing?: string | null
  sheSeKeyword?: string | null
  taiSeKeyword?: string | null
  taiZhiKeyword?: string | null
  sheXingKeyword?: string | null
  zhengHou?: string | null
  sheSeExplain?: string | null
  taiSeExplain?: string | null
  taiZhiExplain?: { desc: string }[] | null
  sheXingExplain?: { desc: string }[] | null
}

export interface Tongue {
  /** The photograph. */
  image?: string | null
  diagnose?: TongueDiagnosis | null
}

export interface Acupoint {
  type: string
  position?: string | null
  method?: string | null
  effect?: string | null
}

export interface Meridian {
  name: string
  /** From 0 to 1. */
  part: Code
}

/** What a test has found; each kind fills in its own part. */
export interface ReportResult extends Physique {
  explain?: string | null
  symptom?: string | null
  acupoint?: string | null
  /** How strong the meridians are, where a test has measured them one by one. */
  arrText?: Meridian[] | null
  diagnose?: TongueDiagnosis | null
  tongue?: Tongue | null
  physique?: Physique | null
  xuewei?: Acupoint[] | null
  /** The address of a document. */
  reportUrl?: string | null
  /** The scheme is HTML. */
  rootFactorResult?: { levelName?: string | null; factorScheme?: string | null } | null
}

/** The result of a test that was taken for a health file. */
export interface InspectionReport {
  id: string
  fileId?: string | null
  userId?: string | null
  reportName?: string | null
  reportCode?: string | null
  reportType?: Code | null
  realName?: string | null
  phone?: string | null
  avatar?: string | null
  createTime?: string | null
  /** Whether the test has been evaluated; what follows comes with it. */
  inspectState?: Switch
  /** From 0 to 100. */
  score?: Code | null
  state?: string | null
  /** What the person thinks of it: 1 agrees, 2 does not. */
  approve?: Code | null
  diagnosticLabels?: DiagnosticLabel[] | null
  reportResult?: ReportResult | null
  suggestProjects?: SuggestedProject[] | null
  /** In a report on everything: the tests that it was made from. */
  meridianReport?: object | null
  tongueReport?: object | null
}

/** Its result lies there to be read. */
export const isEvaluated = ({ inspectState }: InspectionReport): boolean => isOn(inspectState)

export const unfinishedText = '评测还没结束，请稍等'

/**
 * Whoever agrees with a report is asked what he wants to reach: that stands among the labels, too. So do tests without an
 * outcome, whose option is null.
 */
export const reportRisks = ({ diagnosticLabels }: InspectionReport): DiagnosticLabel[] =>
  (diagnosticLabels ?? []).filter(({ labelName, optionName }) => optionName && labelName !== '需求目标')

/** In a word each. */
export const reportRiskNames = (report: InspectionReport): string[] =>
  reportRisks(report).flatMap(({ optionName }) => optionName || [])

/** The kinds that a shop lists, by what it asks for. */
export const reportKinds = [
  { value: '4', label: '综合' },
  { value: '1', label: '体质' },
  { value: '2', label: '舌象' },
  { value: '3', label: '经络' },
] as const
