/*
 * Creates the rows for health files, test reports, diary entries and report forms. `sampleFiles`
 * comes first: reports and diary entries are made from its result and carry over the file's id and
 * details of the person. A row's position decides its form, keeper, dates and report codes, so the
 * order of users and customers matters. `filled` provides the answers in the files and, with blank
 * values, the empty forms.
 */
import { daysAgo, idsOf, pick, picture, spread } from '../../frame/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { Goods } from '../goods/goods.ts'
import type { User } from '../shared/session.ts'

/** A field of a form, with the answer that most people give. */
function field(name: string, type: number, value: string, choices: string[] = []) {
  const enums = JSON.stringify(choices.map((choice) => ({ value: choice })))
  return { name, code: name, type, enums, value, necessary: type === 3 }
}

/** Forms of health files, filled in. */
const filled = [
  {
    templateName: '体质调理档案',
    templateCode: 'constitution',
    fileCombos: [
      {
        name: '生活习惯',
        shopperFill: true,
        fileFields: [
          field('睡眠情况', 3, '入睡困难', ['良好', '入睡困难', '易醒']),
          field('饮食口味', 4, '["清淡","偏甜"]', ['清淡', '偏咸', '偏辣', '偏甜']),
          field('每周运动次数', 2, '2'),
        ],
      },
      {
        name: '健康状况',
        shopperFill: false,
        fileFields: [
          field('过敏史', 1, '花粉，春季打喷嚏'),
          field('最近体检日期', 5, '2026-09-18'),
          field('体检报告照片', 6, '[]'),
        ],
      },
    ],
  },
  {
    templateName: '皮肤护理档案',
    templateCode: 'skin',
    fileCombos: [
      {
        name: '皮肤状况',
        shopperFill: true,
        fileFields: [
          field('肤质', 3, '混合性', ['干性', '油性', '混合性', '敏感性']),
          field('主要困扰', 4, '["毛孔粗大"]', ['色斑', '毛孔粗大', '细纹', '泛红']),
          field('正在使用的护肤品', 1, '氨基酸洁面、保湿乳'),
        ],
      },
    ],
  },
]

/** The same as a new file begins with them. */
export const templates = filled.map((template) => ({
  ...template,
  fileCombos: template.fileCombos.map((combo) => ({
    ...combo,
    fileFields: combo.fileFields.map((one) => ({ ...one, value: '' })),
  })),
}))

/** What people report, by how often: at any time, daily, weekly, monthly. */
export function sampleCollectTemplates() {
  const id = idsOf('collecttemplate')
  // The index doubles as the frequency code, so the order of the names matters: the second,
  // `睡眠与饮水`, gets 1 and `collect-1`.
  return ['不适记录', '睡眠与饮水', '体重与腰围', '月度自评'].map((templateName, remindFrequency) => ({
    id: id(),
    templateName,
    templateCode: `collect-${remindFrequency}`,
    remindFrequency,
    fileCombos: [{ name: templateName, fileFields: [field(templateName, 1, '')] }],
  }))
}

/** Every user keeps a file of their own and those of some customers. */
export function sampleFiles(users: User[], customers: Customer[]) {
  const id = idsOf('customerfile')
  const own = users.map((user) => ({
    keeper: user,
    self: 1,
    userId: user.userId,
    realName: user.nickName,
    sex: 2,
    birthday: '1988-05-12',
    phone: user.phone,
    avatar: user.avatar,
  }))
  // At most two customers per user: five users get up to ten files. `index` can then run past the
  // end of `users`, which `pick` has to allow for.
  const others = customers.slice(0, 2 * users.length).map((customer, index) => ({
    keeper: pick(users, index),
    self: 0,
    userId: customer.id,
    realName: customer.nickName,
    sex: customer.sex,
    birthday: customer.birthday,
    phone: customer.phone,
    avatar: customer.headimgUrl,
  }))
  // `keeper` is taken out so that the row holds only the keeper's id and shop, not the whole user.
  // The age is a difference between calendar years, so `birthday` has to start with a four-digit
  // year.
  return [...own, ...others].map(({ keeper, ...person }, index) => ({
    ...person,
    ...pick(filled, index),
    id: id(),
    keeperId: keeper.id,
    nickname: person.realName,
    fileName: '基本档案',
    shopId: keeper.shopId,
    age: new Date().getFullYear() - Number(person.birthday.slice(0, 4)),
    height: String(156 + spread(index, 28)),
    weight: String(46 + spread(index, 36)),
    remark: '',
    createTime: daysAgo(40 + index, 0.4),
  }))
}

export type CustomerFile = ReturnType<typeof sampleFiles>[number]

/** Each person has an evaluated report and one that still waits. */
export function sampleReports(files: CustomerFile[], goods: Goods[]) {
  const id = idsOf('inspectionreport')
  // All evaluated reports share this one list. It holds the goods themselves, not copies, so
  // changing one in place would change it in every report.
  const suggestGoods = goods.filter((one) => one.goodsType === 2).slice(0, 7)
  return files.flatMap((file, index) => {
    // `approve` starts as null, but its type also allows the number that feedback can store later.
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
    // Codes count from TZ1001 here and from TZ2001 for the waiting report, so they stay distinct
    // for up to 1000 files. `diagnosticLabels` has to be a new list for each report, because
    // labels are added to it in place later.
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
    // Has the same fields as the evaluated report, so that both fit in one table. The cast gives
    // the empty list its element type. At one day old, this report comes before the evaluated one
    // when the newest are listed first.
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

/** Entries of the diary, and one adverse event. */
const entries: [dynamicType: number, content: string, drawing?: string][] = [
  [1, '按建议晚上十点半上床，二十分钟左右睡着，比上周快。'],
  [1, '早餐换成小米粥和鸡蛋，上午没有犯困。', 'soup'],
  [1, '快走四十分钟，微微出汗。'],
  [2, '试用新的精油后手臂发红，两小时后消退，已停用。', 'cream'],
]

/**
 * The entries of a file are 1, 4, 7 and 10 days old. Only the first has a reply, and an entry
 * without a drawing gets an empty list of images.
 */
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
