import { daysAgo, idsOf, pick, spread } from '../../frame/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { User } from '../shared/session.ts'

/** A field of a form, with the answer that most people give. */
export function field(name: string, type: number, value: string, choices: string[] = []) {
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
