import { sampleIdGenerator, pickCyclic, samplePicturePath, pseudoRandom } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { schools } from './school.samples.ts'

const names =
  '宋雨薇 季明轩 杜若兰 古丽巴哈尔·阿布都热西提 冯思远 殷晓彤 顾文博 陶静怡 白雪莹 严立诚 钟灵秀 邵长青 柳如烟 秦书墨 贺知秋'.split(
    ' ',
  )

const introductions = [
  '苏州工艺美院毕业，教少儿美术十一年，擅长把名画讲成故事，学员多次在市级比赛中获奖。',
  '中国书法家协会会员，行楷兼修，课堂安静而有趣。',
  '全美瑜伽联盟注册教师，带过两千多小时的小班课。',
  '',
]

/**
 * Creates the sample teachers, starting with the teachers who have an app account. The first six teachers have the same
 * assistant. The other teachers don't have an assistant.
 */
export function sampleTeachers({ customers, users }: Store) {
  const id = sampleIdGenerator('teacher')
  const assistant = users.rows.find(({ type }) => type === '10')
  const accounts = users.rows.filter(({ type }) => type === '7' || type === '8')
  const strangers = names.map((nickName, n) => ({
    id: '',
    nickName,
    avatar: samplePicturePath(`face-${(n % 6) + 1}`),
    phone: `137${62100000 + 10_729 * n}`,
    // The first customers are the consumer accounts of the sample users, so they are skipped.
    userId: pickCyclic(customers.rows, users.rows.length + n).id,
  }))
  return [...accounts, ...strangers].map((user, n) => ({
    id: id(),
    name: user.nickName,
    image_url: user.avatar,
    work_status: pickCyclic([1, 1, 1, -2, 1, -1], n),
    level_str: pickCyclic(['特级教师', '高级教师', '中级教师'], n),
    introduce: pickCyclic(introductions, n),
    phone: user.phone,
    b_user_id: user.id,
    c_user_id: user.userId,
    c_user_code: customers.rows.find((customer) => customer.id === user.userId)?.userCode,
    school_id: pickCyclic(schools, n).id,
    /** User id of the teacher's assistant. */
    assistant_id: n < 6 ? assistant?.id : '',
    extendInfo: {
      real_name: user.nickName,
      card_num: '',
      detail: pickCyclic(introductions, n),
      city_id: '320505',
      city_name: '江苏省苏州市虎丘区',
      graduate_school: pickCyclic(['苏州工艺美术职业技术学院', '南京艺术学院', ''], n),
      placed_station: '小桥文化艺术培训中心',
      certification: pickCyclic(['教师资格证', '', '国家二级心理咨询师'], n),
      honor: '',
      experience: `${3 + pseudoRandom(n, 14)} 年`,
      adept_domain: pickCyclic(['儿童创意美术', '行楷', '流瑜伽'], n),
      service_object: pickCyclic(['5 至 12 岁儿童', '成人'], n),
      adept_treat: '',
      consult_style: '',
    } as Record<string, unknown>,
    recommend_lesson_ids: '',
  }))
}

export type Teacher = ReturnType<typeof sampleTeachers>[number]
