import { daysAgo, idsOf, picture } from '../../frame/values.ts'
import { type CustomerFile, field } from './files.samples.ts'

/** What people report, by how often: at any time, daily, weekly, monthly. */
export function sampleCollectTemplates() {
  const id = idsOf('collecttemplate')
  return ['不适记录', '睡眠与饮水', '体重与腰围', '月度自评'].map((templateName, remindFrequency) => ({
    id: id(),
    templateName,
    templateCode: `collect-${remindFrequency}`,
    remindFrequency,
    fileCombos: [{ name: templateName, fileFields: [field(templateName, 1, '')] }],
  }))
}

/** Entries of the diary, and one adverse event. */
const entries: [dynamicType: number, content: string, drawing?: string][] = [
  [1, '按建议晚上十点半上床，二十分钟左右睡着，比上周快。'],
  [1, '早餐换成小米粥和鸡蛋，上午没有犯困。', 'soup'],
  [1, '快走四十分钟，微微出汗。'],
  [2, '试用新的精油后手臂发红，两小时后消退，已停用。', 'cream'],
]

export function sampleDynamics(files: CustomerFile[]) {
  const id = idsOf('customerdynamic')
  return files.flatMap((file) =>
    entries.map(([dynamicType, content, drawing], index) => ({
      id: id(),
      fileId: file.id,
      nickname: file.nickname,
      dynamicType,
      content,
      images: drawing ? [picture(drawing)] : [],
      replies:
        index === 0 ? [{ replyUser: '营养师 林悦', content: '很好，继续保持，周末也尽量同一时间睡。' }] : [],
      createTime: daysAgo(3 * index + 1, 0.8),
    })),
  )
}
