/*
 * Builds the health files of users and customers and the empty forms for new ones, all from the
 * same filled forms. `sampleHealthFiles` first makes the parts that differ between users and
 * customers, then adds ids, ages, measurements and times to the joined list. Much of the variety
 * comes from a row's position, so reordering users or customers changes the sample data. Choices
 * and answers with several values are stored as JSON text, not as arrays.
 */
import { timeDaysAgo, sampleIdGenerator, pickCyclic, pseudoRandom } from '../../framework/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { User } from '../shared/session.ts'

/** Creates a form field. `value` is the entered answer. */
export function sampleField(name: string, type: number, value: string, choices: string[] = []) {
  // `['干性', '油性']` becomes `[{"value":"干性"},{"value":"油性"}]`. A field without choices gets the
  // text `[]`, so `enums` can be parsed in either case.
  const enums = JSON.stringify(choices.map((choice) => ({ value: choice })))
  return { name, code: name, type, enums, value, necessary: type === 3 }
}

/** Sample forms of health files, filled in with answers. */
const filledTemplates = [
  {
    templateName: '体质调理档案',
    templateCode: 'constitution',
    fileCombos: [
      {
        name: '生活习惯',
        shopperFill: true,
        fileFields: [
          sampleField('睡眠情况', 3, '入睡困难', ['良好', '入睡困难', '易醒']),
          sampleField('饮食口味', 4, '["清淡","偏甜"]', ['清淡', '偏咸', '偏辣', '偏甜']),
          sampleField('每周运动次数', 2, '2'),
        ],
      },
      {
        name: '健康状况',
        shopperFill: false,
        fileFields: [
          sampleField('过敏史', 1, '花粉，春季打喷嚏'),
          sampleField('最近体检日期', 5, '2026-09-18'),
          sampleField('体检报告照片', 6, '[]'),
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
          sampleField('肤质', 3, '混合性', ['干性', '油性', '混合性', '敏感性']),
          sampleField('主要困扰', 4, '["毛孔粗大"]', ['色斑', '毛孔粗大', '细纹', '泛红']),
          sampleField('正在使用的护肤品', 1, '氨基酸洁面、保湿乳'),
        ],
      },
    ],
  },
]

/** Empty forms, from which new health files are created. */
export const templates = filledTemplates.map((template) => ({
  ...template,
  fileCombos: template.fileCombos.map((combo) => ({
    ...combo,
    fileFields: combo.fileFields.map((one) => ({ ...one, value: '' })),
  })),
}))

/** Section with advice from the health service. Customers don't fill it in. */
const advice = {
  name: '调理建议',
  shopperFill: false,
  fileFields: [
    sampleField('忌口', 7, '["冷饮","辛辣","夜宵"]'),
    sampleField('居家护理', 8, '[["艾灸足三里","每周两次"],["热水泡脚","睡前十五分钟"]]'),
  ],
}

/** Preferences and dislikes of a customer for each stage of a visit. */
const likesAndTaboos = [
  { serviceStage: '到店接待', likes: '温水，靠窗的座位', taboo: '当众谈体重和年龄' },
  { serviceStage: '护理中', likes: '力度偏轻，轻音乐', taboo: '薰衣草精油' },
  { serviceStage: '护理后', likes: '把注意事项发到微信', taboo: '' },
]

/** Removes the first answers of each section: none to three, depending on `index`. */
const withSomeAnswersEmpty = <Form extends (typeof filledTemplates)[number]>(form: Form, index: number) => ({
  ...form,
  fileCombos: form.fileCombos.map((combo) => ({
    ...combo,
    fileFields: combo.fileFields.map((one, at) => (at < index % 4 ? { ...one, value: '' } : one)),
  })),
})

/**
 * Creates the sample health files. Each user has a file about themselves. Each customer has a file that the staff of the
 * customer's shop manage.
 */
export function sampleHealthFiles(users: User[], customers: Customer[]) {
  const id = sampleIdGenerator('customerfile')
  // Users are the keepers of these files, and the answers of the form stay filled in.
  const own = users.map((user, index) => ({
    ...pickCyclic(filledTemplates, index),
    keeperId: user.id,
    self: 1,
    userId: user.userId,
    shopId: user.shopId,
    realName: user.nickName,
    sex: 2,
    birthday: '1988-05-12',
    phone: user.phone,
    avatar: user.avatar,
  }))
  const others = customers.map((customer, index) => {
    // The keeper and `serviceNickname` are picked from this list with the same index, so they
    // belong to the same person. Each customer's shop needs at least one user with access to it,
    // because `id` and `nickName` are read from the pick.
    const staff = users.filter(({ shopIds }) => shopIds.includes(customer.shopId))
    // Customer 0 keeps all answers and customer 3 loses all, since the sections have three fields
    // each. The advice is added only afterwards and so keeps its answers.
    const form = withSomeAnswersEmpty(pickCyclic(filledTemplates, index + 1), index)
    return {
      ...form,
      fileCombos: [...form.fileCombos, advice],
      keeperId: pickCyclic(staff, index).id,
      self: 0,
      userId: customer.id,
      shopId: customer.shopId,
      realName: customer.nickName,
      sex: customer.sex,
      birthday: customer.birthday,
      phone: customer.phone,
      avatar: customer.headimgUrl,
      saleNickname: '林悦',
      serviceNickname: pickCyclic(staff, index).nickName,
      likesAndTaboos: index % 3 === 2 ? null : likesAndTaboos,
      serviceOperation: index % 2 ? '' : '热敷十分钟后再推拿，避开颈前侧',
      serviceInventory: index % 2 ? '' : '赠送手部护理一次，艾条剩 6 根',
      origin: pickCyclic(['老客户介绍', '门店到访', '线上商城'], index),
      body: pickCyclic(['匀称', '偏瘦', '微胖'], index),
      face: pickCyclic(['鹅蛋脸', '圆脸', '方脸'], index),
      style: pickCyclic(['简约通勤', '休闲', ''], index),
    }
  })
  // `updateTime` depends on the distance from the first customer's file. With three users, the
  // files were updated 3, 2, 1, 0, 1, 2 days ago and so on, so the first customer leads a list
  // sorted by last update. `height` and `weight` are text and have to be converted before
  // calculating.
  return [...own, ...others].map((file, index) => ({
    ...file,
    id: id(),
    nickname: file.realName,
    fileName: '基本档案',
    age: new Date().getFullYear() - Number(file.birthday.slice(0, 4)),
    height: String(156 + pseudoRandom(index, 28)),
    weight: String(46 + pseudoRandom(index, 36)),
    remark: '',
    createTime: timeDaysAgo(40 + index, 0.4),
    updateTime: timeDaysAgo(Math.abs(index - users.length), 0.4),
  }))
}

/**
 * Follows from the returned rows, so a field added there is in the type at once. Fields such as
 * `origin` and `likesAndTaboos` exist only in customers' files.
 */
export type HealthFile = ReturnType<typeof sampleHealthFiles>[number]
