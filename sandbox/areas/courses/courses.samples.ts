/*
 * Generates fee packages, courses and the lessons of series. The packages have to exist before the
 * courses, because offline courses take their price and `rates_id` from them, and the lessons are
 * derived from the finished courses. Short tuples hold what differs between courses, while a
 * shared base fills the remaining fields. Status, teacher and cover pictures follow from a tuple's
 * position, so inserting a tuple in the middle changes the courses after it.
 */
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  roundMoney,
} from '../../framework/values.ts'
import { allCategories, schools, subjects } from './school.samples.ts'
import type { Teacher } from './teachers.samples.ts'

const video = '/sandbox/pictures/course.webm'
const audio = '/sandbox/sounds/course.mp3'
/**
 * Builds the HTML body of an article. Only courses and lessons with `exh_type` 1 get one; for
 * other media `info` stays empty.
 */
const sampleArticle = (title: string, drawing: string) =>
  `<h2>${title}</h2><p>先备好<strong>材料</strong>，再跟着图片一步一步做。</p><p><img src="${samplePicturePath(drawing)}" alt="图片"></p><p>做完把作品拍照发到群里，老师当天点评。</p>`

/**
 * [name, drawing for the cover, index of the category, index of the subject, price, medium (1: article, 2: audio, 3: video, 4:
 * live stream), minutes of free trial]
 */
const singles: [string, string, number, number, number, 1 | 2 | 3 | 4, number][] = [
  ['水彩入门：一节课画好一枝荷花', 'lotus', 1, 0, 0, 3, 1],
  ['睡前十分钟放松冥想', 'evening', 5, 2, 0, 2, 1],
  ['硬笔书法：横平竖直的秘密', 'book', 2, 1, 19.9, 3, 2],
  ['敏感肌日常护理（图文）', 'cream', 8, 3, 9.9, 1, 0],
  ['社群接龙怎么发，当天成交率翻一倍', 'promotion', 12, 4, 99, 3, 0],
  ['茶席布置与插花，送给每一位想把日子过得慢一点的人', 'tea', 3, 0, 39, 2, 1],
  ['肩颈舒缓流瑜伽', 'lotus', 5, 2, 0, 3, 0],
  ['美甲基础：修形与打底', 'polish', 9, 3, 29.9, 3, 1],
  ['直播：秋冬养生答疑', 'orange', 6, 3, 0, 4, 0],
  ['门店盘点表的用法', 'shopfront', 13, 4, 0, 1, 0],
  ['刘海修剪三步法', 'scissors', 10, 3, 49, 3, 1],
  ['国画小写意：枇杷', 'palette', 2, 0, 25, 3, 1],
  ['会员日活动策划', 'promotion', 12, 4, 199, 2, 1],
]

/** Cover pictures and names of craft courses. There are enough courses to fill more than one page of a list. */
const crafts =
  'palette 指印画小动物,book 一起读：月亮的味道,scissors 剪一串拉手小人,eggs 彩蛋不倒翁,book 一起读：逃家小兔,cup 纸杯电话,palette 落叶拼贴画,scissors 折一只会跳的青蛙,book 一起读：好饿的毛毛虫,milk 牛奶盒小房子,tea 茶包染色画,palette 橡皮章入门,book 自己做一本翻翻书,orange 橘子皮小灯,scissors 窗花：从对折开始,book 一起读：小蓝和小黄,cup 瓶盖印章,lotus 纸艺荷花,palette 沙画初体验'
    .split(',')
    .map((craft) => craft.split(' ') as [drawing: string, name: string])

/**
 * [name, drawing, index of the category, index of the subject, price]. Each row becomes a course
 * with `if_more` 1, for which sampleSeriesLessons later creates the lessons.
 */
const series: [string, string, number, number, number][] = [
  ['少儿创意美术二十讲', 'palette', 1, 0, 0],
  ['零基础瑜伽两周打卡', 'lotus', 5, 2, 128],
  ['美容师上岗课：从咨询到护理', 'cream', 8, 3, 699],
  ['新手店长三十天', 'shopfront', 13, 4, 0],
]

/**
 * [name, drawing, index of the category, index of the subject]. There is no price here because it
 * comes from the fee package that the course is given.
 */
const offline: [string, string, number, number][] = [
  ['少儿美术小班（周末）', 'palette', 1, 0],
  ['成人硬笔书法', 'book', 2, 1],
  ['哈他瑜伽小班', 'lotus', 5, 2],
  ['插花体验课', 'tea', 3, 0],
  ['考级冲刺：素描静物', 'palette', 1, 0],
  ['八段锦晨练', 'orange', 6, 2],
]

/**
 * The second entry is also the base of the term and year packages below, which replace its name
 * and price but keep its 24 class hours. A change to it therefore reaches three packages.
 */
const specs = [
  { menu_name_child: '体验 4 课时', price: 320, class_hours: 4, reduce_class_type: 1 },
  { menu_name_child: '标准 24 课时', price: 1680, class_hours: 24, reduce_class_type: 1 },
]
/**
 * Shared by all calls of sampleFeePackages, unlike the generators for courses and lessons, which
 * are created anew in each call.
 */
const packageId = sampleIdGenerator('rates')
export const sampleFeePackages = () =>
  [
    { menu_name: '小班课时包', take_type: 1, list: specs },
    { menu_name: '春季学期', take_type: 2, list: [{ ...specs[1]!, menu_name_child: '一学期', price: 2680 }] },
    {
      menu_name: '年卡不限次',
      take_type: 3,
      list: [{ ...specs[1]!, menu_name_child: '一年', price: 3980, reduce_class_type: 2 }],
    },
  ].map((rates) => ({ ...rates, id: packageId(), status: 1 }))

/** Returns the lowest price in a fee package. Offline courses are listed at this price. */
export const lowestPackagePrice = ({ list }: { list: { price: number }[] }): number =>
  Math.min(...list.map(({ price }) => price))

/** Returns sample courses of all kinds. Some of them are pending review or were refused. */
export function sampleCourses(teachers: Teacher[], packages: ReturnType<typeof sampleFeePackages>) {
  // `known` is built before `oldest`, so its courses take their ids first although they stand last
  // in the table. Swapping the two blocks would renumber the courses and change which of them get
  // sample comments, as that depends on the last digit of the id.
  const id = sampleIdGenerator('lesson')
  // Returns a complete course with neutral defaults. Callers spread it first and then override the
  // fields of their kind. `n` drives the variation and needn't be unique: singles, series and
  // offline courses each count from 0.
  const base = (
    name: string,
    drawing: string,
    category: number,
    subject: number,
    price: number,
    n: number,
  ) => {
    // 1 is approved, -1 is pending review and -2 is refused. Series pass 4 * n, so the second one
    // has n = 4 and starts as pending. Courses that aren't approved are also kept off the shelf
    // through `if_show`.
    const status = pickCyclic([1, 1, 1, 1, -1, 1, -2], n)
    // List every field of a course here, even if it is blank, because the edit endpoint accepts
    // only fields that the first course in the table has. The casts to `number | string` let a
    // field hold text as well, as with the craft price '0.00'.
    return {
      id: id(),
      name,
      image_list:
        n % 3 ? samplePicturePath(drawing) : `${samplePicturePath(drawing)},${samplePicturePath('evening')}`,
      cate_id: allCategories[category]!.id,
      subject_id: subjects[subject]!.id,
      teacher_id: pickCyclic(teachers, n).id,
      general: '适合零基础，不用准备专业工具；跟着老师一步一步来，学完能独立完成一件作品。',
      price: price as number | string,
      mark_price: roundMoney(price * 1.5) as number | string,
      give_grade: 1 + pseudoRandom(n, 5),
      exh_type: 3 as number,
      video_url: '',
      audio_url: '',
      zhibo_url: '',
      info: '',
      free_time: 0 as number | string,
      label_list: [] as { name: string; url: string }[],
      virtual_num: pseudoRandom(n, 300),
      sort_val: 255 as number | string,
      merchant_id: '',
      commisson_base_amount: '',
      distri_rule_id: '',
      status,
      if_show: status === 1 ? pickCyclic([1, 1, 1, -1], n) : -1,
      /** -1: single online course, 0: offline course, 1: series of lessons. */
      if_more: -1 as number,
      /** 0: online course, 1: offline course with classes, 4: offline course without classes. */
      lesson_type: 0,
      usage_type: 0,
      school_id: '',
      rates_id: '',
      lesson_time: '',
      createTime: timeDaysAgo(90 - n, 0.5),
    }
  }
  // The medium decides which one of `video_url`, `audio_url`, `zhibo_url` and `info` a single
  // course fills. For offline courses, price and `rates_id` must be picked with the same `n`, or a
  // course would show the price of another package: n = 0 gets the first package and its lowest
  // price, 320.
  const known = [
    ...singles.map(([name, drawing, category, subject, price, exh_type, free_time], n) => ({
      ...base(name, drawing, category, subject, price, n),
      exh_type,
      free_time,
      video_url: exh_type === 3 ? video : '',
      audio_url: exh_type === 2 ? audio : '',
      zhibo_url: exh_type === 4 ? 'rtmp://live.example.com/course/9' : '',
      info: exh_type === 1 ? sampleArticle(name, drawing) : '',
      label_list: n % 4 ? [] : [{ name: '材料清单.pdf', url: samplePicturePath('voucher') }],
      lesson_time: exh_type === 1 ? '00:05:00' : '00:02:30',
    })),
    ...series.map(([name, drawing, category, subject, price], n) => ({
      ...base(name, drawing, category, subject, price, 4 * n),
      if_more: 1,
    })),
    ...offline.map(([name, drawing, category, subject], n) => ({
      ...base(name, drawing, category, subject, lowestPackagePrice(pickCyclic(packages, n)), n),
      if_more: 0,
      lesson_type: n % 2 ? 4 : 1,
      usage_type: n % 3 ? 1 : 2,
      school_id: n % 4 === 3 ? '' : pickCyclic(schools, n).id,
      rates_id: pickCyclic(packages, n).id,
    })),
  ]
  // The craft courses come first in the table, so they come last in the shop's lists.
  const oldest = crafts.map(([drawing, name], n) => ({
    ...base(
      name,
      drawing,
      allCategories.findIndex(({ cate_name }) => cate_name === '手工&绘本'),
      0,
      0,
      n,
    ),
    price: pickCyclic([0, '0.00', 12.5, 9.9], n),
    video_url: video,
    lesson_time: '00:02:30',
    status: 1,
    if_show: 1,
  }))
  return [...oldest, ...known]
}

export type Course = ReturnType<typeof sampleCourses>[number]

/** Returns three to five lessons for each series. The fifth lesson doesn't have a video yet. */
export function sampleSeriesLessons(courses: Course[]) {
  const id = sampleIdGenerator('childlesson')
  const titles = ['认识工具与材料', '跟练：第一组动作', '常见问题与纠正', '完整示范', '作业讲评']
  // `n` counts only the series, so the four sample series get 3, 4, 5 and 3 lessons. Just the
  // third one reaches the fifth title.
  return courses
    .filter(({ if_more }) => if_more === 1)
    .flatMap((master, n) =>
      titles.slice(0, 3 + (n % 3)).map((title, at) => {
        // By position: video, audio, article, video, video.
        const exh_type = pickCyclic([3, 2, 1, 3, 3], at)
        // False only for the fifth lesson, which keeps its video type but has an empty
        // `video_url`.
        const hasMedium = at < 4
        return {
          id: id(),
          master_lesson_id: master.id,
          name: title,
          status: 1,
          exh_type,
          video_url: exh_type === 3 && hasMedium ? video : '',
          audio_url: exh_type === 2 ? audio : '',
          zhibo_url: '',
          info: exh_type === 1 ? sampleArticle(title, 'palette') : '',
          free_time: at < 2 ? 1 : 0,
          image_list: master.image_list,
          lesson_time: exh_type === 1 ? '00:05:00' : '00:02:30',
          resource_url: '',
          sort_val: 1,
        }
      }),
    )
}

export type SeriesLesson = ReturnType<typeof sampleSeriesLessons>[number]
