import { daysAgo, idsOf, spread } from '../../frame/values.ts'
import type { Goods } from '../goods/goods.ts'
import type { CustomerFile } from './files.samples.ts'

/** Each person has an evaluated report and one that still waits. */
export function sampleReports(files: CustomerFile[], goods: Goods[]) {
  const id = idsOf('inspectionreport')
  const suggestGoods = goods.filter((one) => one.goodsType === 2).slice(0, 7)
  return files.flatMap((file, index) => {
    const report = {
      fileId: file.id,
      userId: file.userId,
      realName: file.realName,
      phone: file.phone,
      avatar: file.avatar,
      sex: file.sex,
      reportName: `${file.realName}的体质报告`,
      reportType: 1,
      approve: null as number | null,
    }
    const evaluated = {
      ...report,
      id: id(),
      reportCode: `TZ${1001 + index}`,
      inspectState: 1,
      state: '亚健康',
      score: 68 + spread(index, 27),
      diagnosticLabels: [
        { labelName: '体质', optionName: '气虚质' },
        { labelName: '睡眠', optionName: '入睡困难' },
      ],
      reportResult: {
        explain: '容易疲乏，说话声音偏低，换季时易感冒。',
        symptom: '午后困倦，爬两层楼就气短，夜里入睡慢。',
        food: '多吃山药、小米和红枣，少吃生冷。晚餐七分饱。',
        sport: '每天快走三十分钟，以微微出汗为宜。',
        acupoint: '睡前按揉足三里，左右各三分钟。',
        rootFactorResult: {
          levelName: '轻度',
          factorScheme: '<p>先调整作息，四周后复测。</p>',
        },
      },
      suggestProjects: [{ name: '到店护理', suggestGoods }],
      createTime: daysAgo(20, 0.5),
    }
    const waiting = {
      ...report,
      id: id(),
      reportCode: `TZ${2001 + index}`,
      inspectState: 0,
      state: '',
      score: null,
      diagnosticLabels: [] as { labelName: string; optionName: string }[],
      reportResult: null,
      suggestProjects: [],
      createTime: daysAgo(1, 0.5),
    }
    return [evaluated, waiting]
  })
}
