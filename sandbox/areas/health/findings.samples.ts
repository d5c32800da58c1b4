/*
 * Puts together the sample results of the health tests, grouped by type in `findings`. Texts about
 * physiques and tongues are kept apart from the findings, because both the single tests and the
 * combined test draw on them. The combined test joins whatever has the same index in each list, so
 * the other lists need at least as many items as `physiques`. Everything is built once on loading,
 * and some nested objects are shared between findings.
 */
import { samplePicturePath } from '../../framework/values.ts'

/**
 * `result` has no fixed shape, because its fields depend on the type of test. Label names can
 * repeat within a finding, so they can't serve as keys.
 */
interface Finding {
  /** Labels that lists show for the finding, e.g. ["睡眠", "入睡困难"]. */
  labels: [labelName: string, optionName: string][]
  state: string
  result: object
}

const rootFactorResult = { levelName: '轻度', factorScheme: '<p>先调整作息，四周后复测。</p>' }

const physiques = [
  {
    image: samplePicturePath('physique-qi'),
    title: '气虚质',
    caution: '长期熬夜、久坐少动，或大病之后没有休养好，脾肺之气不足。',
    definition: '容易疲乏，说话声音偏低，稍一活动就出汗，换季时易感冒。',
    discomfort: '午后困倦，爬两层楼就气短，夜里入睡慢。',
    food: '多吃山药、小米和红枣，少吃生冷。晚餐七分饱。',
    sport: '每天快走三十分钟，以微微出汗为宜，避免大汗淋漓。',
  },
  {
    image: samplePicturePath('physique-damp'),
    // Some results have their title in `resultTitle` instead of `title`.
    resultTitle: '痰湿质',
    caution: '爱吃甜腻、饮酒较多，又缺少运动，水湿停在体内。',
    definition: '身体困重，腹部松软，早起痰多，面部容易出油。',
    discomfort: '饭后犯困，雨天关节发沉，大便不成形。',
    food: '多吃冬瓜、薏米和赤小豆，少吃甜食、油炸和夜宵。',
    sport: '每周三次慢跑或游泳，每次四十分钟以上，出汗后及时擦干。',
  },
]

/**
 * The second diagnosis has no `taiZhi`: its keyword is empty too, and its explanation is an empty
 * list.
 */
const diagnoses = [
  {
    sheSe: '淡白舌',
    sheTaiYanSe: '白苔',
    taiZhi: '腻苔',
    sheXing: '齿痕舌',
    sheSeKeyword: '气血不足',
    taiSeKeyword: '寒湿',
    taiZhiKeyword: '湿浊内停',
    sheXingKeyword: '脾虚',
    zhengHou: '脾虚湿盛',
    sheSeExplain: '舌色比常人浅，多见于气血不足，面色也会偏白。',
    taiSeExplain: '苔色发白，说明体内有寒或湿。',
    taiZhiExplain: [
      { desc: '苔质细腻致密，刮之难去，提示湿浊内停。' },
      { desc: '常伴有口中黏腻、胃口不佳。' },
    ],
    sheXingExplain: [{ desc: '舌边有牙齿的压痕，多因脾虚不能运化水湿。' }],
  },
  {
    sheSe: '红舌',
    sheTaiYanSe: '薄黄苔',
    taiZhi: '',
    sheXing: '裂纹舌',
    sheSeKeyword: '内热',
    taiSeKeyword: '',
    taiZhiKeyword: '',
    sheXingKeyword: '阴津不足',
    zhengHou: '阴虚内热',
    sheSeExplain: '舌色偏红，说明体内有热，常觉口干。',
    taiSeExplain: '苔色微黄，热象不重。',
    taiZhiExplain: [],
    sheXingExplain: [{ desc: '舌面有裂纹，多因津液不足，平时宜少熬夜。' }],
  },
]

/**
 * The index also decides the variants: the first finding has no document, the second has one.
 * `definition` and `discomfort` appear again as `explain` and `symptom`.
 */
const constitutions: Finding[] = physiques.map((physique, index) => ({
  labels: [
    ['体质', physique.title ?? physique.resultTitle],
    ['睡眠', index ? '多梦易醒' : '入睡困难'],
  ],
  state: '亚健康',
  result: {
    ...physique,
    explain: physique.definition,
    symptom: physique.discomfort,
    acupoint: '睡前按揉足三里，左右各三分钟。',
    rootFactorResult,
    // Only some test results include a document.
    reportUrl: index ? '/sandbox/pages/report.pdf' : '',
  },
}))

/**
 * `证候` has to stay the first label, because the combined test takes over only `labels[0]`.
 */
const tongues: Finding[] = diagnoses.map((diagnose) => ({
  labels: [
    ['证候', diagnose.zhengHou],
    ['舌色', diagnose.sheSe],
  ],
  state: '亚健康',
  result: { explain: diagnose.sheSeExplain, diagnose, tongue: { image: samplePicturePath('tongue') } },
}))

/**
 * Matched with `strengths` by position, so both lists need the same order. The third pair, for
 * example, is 胃经 with 0.92.
 */
const channels = ['肺经', '大肠经', '胃经', '脾经', '心经', '小肠经', '膀胱经', '肾经']
/** Strength of each meridian, from 0 to 1. Only some reports contain it. */
const strengths = [0.8, 0.56, 0.92, 0.66, 0.42, 0.58, 0.72, 0.38]

/**
 * The labels of the first finding fit `strengths`: 胃经 has the highest value, 心经 (0.42) and 肾经
 * (0.38) the lowest. The second finding has no `arrText`.
 */
const meridians: Finding[] = [
  {
    labels: [
      ['经络', '胃经亢进'],
      ['经络', '心经虚弱'],
      ['经络', '肾经虚弱'],
    ],
    state: '失衡',
    result: {
      explain: '胃经偏旺，心经和肾经偏弱，近期宜清淡饮食、早睡。',
      arrText: strengths.map((part, at) => ({ name: channels[at]!, part })),
    },
  },
  {
    labels: [['经络', '膀胱经虚弱']],
    state: '良好',
    result: { explain: '经络整体平衡，膀胱经略弱，注意腰背保暖。' },
  },
]

/**
 * The tongue acupoints have to stay in the first two places, because `slice(2)` must leave only
 * the meridian one.
 */
const acupoints = [
  {
    type: '舌诊体质穴位',
    position: '足三里，外膝眼下四横指',
    method: '拇指按揉，左右各三分钟，以酸胀为度',
    effect: '健脾益气，缓解饭后腹胀',
  },
  {
    type: '舌诊体质穴位',
    position: '丰隆，外踝尖上八寸',
    method: '指关节按压二十次，每天两遍',
    effect: '化痰祛湿',
  },
  { type: '经络穴位', position: '太溪，内踝后方凹陷处', method: '睡前艾灸十分钟', effect: '温补肾气' },
]

/** Sample findings by type of test. 1: constitution, 2: tongue, 3: meridians, 4: all of them combined. */
export const findings: Record<1 | 2 | 3 | 4, Finding[]> = {
  1: constitutions,
  2: tongues,
  3: meridians,
  4: physiques.map((physique, index) => ({
    labels: [constitutions, tongues, meridians].map((some) => some[index]!.labels[0]!),
    state: '亚健康',
    result: {
      explain: `${physique.title ?? physique.resultTitle}，${diagnoses[index]!.zhengHou}。先从饮食和作息入手。`,
      food: physique.food,
      sport: physique.sport,
      physique,
      tongue: { diagnose: diagnoses[index]!, image: samplePicturePath('tongue') },
      // The second report only contains an acupoint of the meridian test. The app hides it, because it only shows acupoints of
      // the tongue test.
      xuewei: index ? acupoints.slice(2) : acupoints,
    },
  })),
}
