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

/** Constitution of the tested person, with advice on food and exercise. */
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

/** Result of a tongue test. */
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
  /** Photo of the tongue. */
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
  /** Strength of the meridian, from 0 to 1. */
  part: Code
}

/** Result of a health test. Each type of test uses only some of the fields. */
export interface ReportResult extends Physique {
  explain?: string | null
  symptom?: string | null
  acupoint?: string | null
  /** Strength of each meridian. Missing in some reports. */
  arrText?: Meridian[] | null
  diagnose?: TongueDiagnosis | null
  tongue?: Tongue | null
  physique?: Physique | null
  xuewei?: Acupoint[] | null
  /** Address of the report as a document. */
  reportUrl?: string | null
  /** Evaluation of the person's health: `levelName` is the status, `factorScheme` the description as HTML. */
  rootFactorResult?: { levelName?: string | null; factorScheme?: string | null } | null
}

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
  /** Whether the test has been evaluated. Until then, the score and the other results are missing. */
  inspectState?: Switch
  /** Score from 0 to 100. */
  score?: Code | null
  state?: string | null
  /** The person's opinion of the report. 1: agrees, 2: disagrees. */
  approve?: Code | null
  diagnosticLabels?: DiagnosticLabel[] | null
  reportResult?: ReportResult | null
  suggestProjects?: SuggestedProject[] | null
  /** Result of the meridian test. Only available in combined reports, like `tongueReport`. */
  meridianReport?: object | null
  tongueReport?: object | null
}

export const isEvaluated = ({ inspectState }: InspectionReport): boolean => isOn(inspectState)

export const unfinishedText = '评测还没结束，请稍等'

/**
 * Returns the labels that describe risks. The report's labels also contain the person's health goal ("需求目标") and tests without a
 * result, which are left out.
 */
export const reportRisks = ({ diagnosticLabels }: InspectionReport): DiagnosticLabel[] =>
  (diagnosticLabels ?? []).filter(({ labelName, optionName }) => optionName && labelName !== '需求目标')

export const reportRiskNames = (report: InspectionReport): string[] =>
  reportRisks(report).flatMap(({ optionName }) => optionName || [])

/** Types of reports in the shop's list. `value` is the `reportType` of the request. */
export const reportKinds = [
  { value: '4', label: '综合' },
  { value: '1', label: '体质' },
  { value: '2', label: '舌象' },
  { value: '3', label: '经络' },
] as const
