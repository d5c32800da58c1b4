/*
 * Builds sample rows for the regular report forms, the reports sent in for them and the diary
 * entries. The forms have to exist first, because each report stores the id of its form. A form's
 * place in the list is its frequency code and also its index in `reportIntervals`, so the two
 * lists must keep the same order.
 */
import { timeDaysAgo, sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'
import { type HealthFile, sampleField } from './files.samples.ts'

/**
 * Creates the forms in which customers regularly report on their health, one for each frequency. 0: at any time, 1: daily, 2:
 * weekly, 3: monthly.
 */
export function sampleSelfReportTasks() {
  const id = sampleIdGenerator('collecttemplate')
  return ['不适记录', '睡眠与饮水', '体重与腰围', '月度自评'].map((templateName, remindFrequency) => ({
    id: id(),
    templateName,
    templateCode: `collect-${remindFrequency}`,
    remindFrequency,
    fileCombos: [{ name: templateName, fileFields: [sampleField(templateName, 1, '')] }],
  }))
}

/** For each form: days since the last report (`last`) and days between two reports (`pause`). */
const reportIntervals = [
  { last: 2, pause: 12 },
  { last: 1, pause: 2 },
  { last: 0, pause: 7 },
  { last: 33, pause: 30 },
]

/** Creates the customers' reports for the past three months. Some customers are a day or two late. */
export function sampleSelfReports(files: HealthFile[], templates: ReturnType<typeof sampleSelfReportTasks>) {
  // Indexed by days ago. The highest index in use is 91, from the daily form: 1 + 2 + 2 * 44.
  // Longer delays or intervals may need a longer list.
  const days = Array.from({ length: 100 }, (_, ago) => timeDaysAgo(ago, 0.5))
  return files.flatMap((file, index) => {
    // Users report on time for themselves. Other files lag by one day at even positions and by two
    // at odd ones.
    const behind = file.self ? 0 : 1 + (index % 2)
    return templates.flatMap((template, at) => {
      const { last, pause } = reportIntervals[at]!
      // Keeps `last + pause * count` below 90. The monthly form gets ceil(57 / 30) = 2 reports.
      const times = Math.ceil((90 - last) / pause)
      return Array.from({ length: times }, (_, count) => ({
        fileId: file.id,
        templateId: template.id,
        time: days[last + behind + pause * count]!,
      }))
    })
  })
}

interface Reply {
  replyUser: string
  content: string
  images?: string[]
}

const adviser = '营养师 林悦'
const sampleReply = (content: string, replyUser = adviser): Reply => ({ replyUser, content })

/** Members of a walking group who comment on each other's diary entries. */
const walkers = ['孙红梅', '周桂芳', '郑玉兰', '王秀英']
const greetings = [
  '真不错，明天老地方见！',
  '我今天走了五千步，膝盖没疼。',
  '记得带水，别走太快。',
  '下雨就改在室内拉伸。',
  '给你点赞！',
]
/**
 * Five greetings and four names give 20 different pairs, so the last four of the 24 replies repeat
 * the first four.
 */
const cheers = Array.from({ length: 24 }, (_, at) =>
  sampleReply(greetings[at % greetings.length]!, walkers[at % walkers.length]),
)

interface Entry {
  content: string
  drawings?: string[]
  replies?: Reply[]
}

const diary: Entry[] = [
  {
    content: '按建议晚上十点半上床，二十分钟左右睡着，比上周快。',
    replies: [sampleReply('很好，继续保持，周末也尽量同一时间睡。')],
  },
  { content: '早餐换成小米粥和鸡蛋，上午没有犯困。', drawings: ['soup', 'eggs'] },
  {
    content: '快走四十分钟，微微出汗。',
    replies: [sampleReply('强度正合适，走完记得拉伸小腿。'), ...cheers],
  },
  { content: '中午吃了外卖，偏咸，下午喝了三杯水。' },
  {
    content: '晚饭试了食谱里的菜，家里人都说好吃。',
    drawings: ['greens', 'dish', 'rice'],
    replies: [
      sampleReply('搭配得很好，主食可以再少两口。'),
      sampleReply('油大概放了多少？'),
      { ...sampleReply('下次可以换成这种茶，晚上喝也不影响睡眠。'), images: [samplePicturePath('tea')] },
    ],
  },
  { content: '加班到九点，睡前头有点胀，按了太阳穴。' },
  { content: '称重比上周少了 0.6 公斤。' },
  { content: '下午没喝咖啡，改喝菊花茶。', drawings: ['tea'] },
  { content: '夜里醒了一次，很快又睡着了。' },
  { content: '和朋友聚餐，吃到七分饱就停了。' },
  { content: '按揉足三里，左右各三分钟，已经坚持一周。' },
  {
    content: '第一天记录：白天容易累，睡得晚，想慢慢调整。',
    replies: [sampleReply('欢迎！先从早睡半小时开始。')],
  },
]

const adverse: Entry[] = [
  {
    content: '试用新的精油后手臂发红，两小时后消退，已停用。',
    drawings: ['cream'],
    replies: [sampleReply('已记录，请先不要再用，到店时带上这瓶精油。')],
  },
]

/**
 * An entry's age follows from its place, so the 12 diary entries run from newest to oldest: 1, 4,
 * up to 34 days ago.
 */
const entries = [diary, adverse].flatMap((some, kind) =>
  some.map((entry, at) => ({ dynamicType: kind + 1, days: 3 * at + 1, ...entry })),
)

/**
 * Repeats all entries for each file, with picture paths in place of the drawing names. The
 * `replies` lists are shared between files, so a change in place would show up in every diary.
 */
export function sampleDiaryEntries(files: HealthFile[]) {
  const id = sampleIdGenerator('customerdynamic')
  return files.flatMap((file) =>
    entries.map(({ days, drawings = [], ...entry }) => ({
      id: id(),
      ...entry,
      fileId: file.id,
      nickname: file.nickname,
      images: drawings.map(samplePicturePath),
      createTime: timeDaysAgo(days, 0.8),
    })),
  )
}
