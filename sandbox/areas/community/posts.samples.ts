/*
 * Supplies the sample data of the community: categories, topics, posts, likes, follows and
 * comments. Categories and topics are constants created once on loading, so that posts and
 * endpoints refer to the same ids. The functions build rows from the store; those for likes and
 * comments read the finished posts, so the posts must exist first. Much of the variety comes from
 * arithmetic on list positions, so reordering users or posts changes who likes or comments on
 * what.
 */
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { FollowOrPraise } from './followsAndPraises.ts'

const categoryId = sampleIdGenerator('communitycategory')
/**
 * The order matters, because the sample texts, including those of the marketing posts, refer to
 * categories by position.
 */
export const postCategories = ['开店心得', '营销活动', '商品陈列', '员工带教', '同城互助', '好物推荐'].map(
  (category_name) => ({ id: categoryId(), category_name }),
)

const topicId = sampleIdGenerator('communitytopic')
/**
 * The tuples mix text and numbers, so the mapping converts each value back to one type. An empty
 * picture name gives a topic without a picture.
 */
export const topics = [
  ['冬至备货', 'dumplings', 125_300],
  ['我的小店一角', 'shopfront', 25_300],
  ['新人第一周', 'cup', 9_999],
  ['社群团购怎么做得长久，不再天天打折', 'coupon', 10_000],
  ['年末盘点', '', 48],
  ['年货 5% 返现&包邮', 'voucher', 0],
].map(([topic_name, name, browse_total]) => ({
  topic_id: topicId(),
  topic_name: String(topic_name),
  imgs: name ? [samplePicturePath(String(name))] : [],
  browse_total: Number(browse_total),
}))

/** Texts of sample posts. `category` and `topic` are indexes into `postCategories` and `topics`. */
const written: [title: string, content: string, pictures: string[], category: number, topic?: number][] = [
  [
    '冬至前一天备多少饺子？我的三年数据',
    '前年备了 120 斤，下午四点就断货；去年备 200 斤，剩了 30 斤。今年按天气预报走：降温就按去年的量，不降温减两成。\n\n另外，蘸料一定要单独称，很多客人只买蘸料。',
    ['dumplings', 'soup'],
    0,
    0,
  ],
  ['门口这块黑板，一个月多了 300 个进店', '每天只写一句话，字要大。', ['shopfront', 'cup', 'bread'], 1, 1],
  [
    '水果陈列：颜色要撞，不要顺',
    '绿的旁边放红的，黄的旁边放紫的。顺色摆一排，远看就是一片灰。',
    ['apple', 'grapes', 'orange', 'banana', 'watermelon'],
    2,
    1,
  ],
  ['新来的小妹总忘记问会员号，怎么教？', '收银台贴一张便签就好了。', ['card'], 3, 2],
  [
    '求借两箱 12 盎司的纸杯，观前街附近',
    '供货商说明天到，今晚的量不够了。可以现在过来取，也可以请你喝一周咖啡。',
    [],
    4,
  ],
  ['这款护手霜回购率最高', '放在收银台边上，不用推荐，客人自己会试。', ['cream'], 5],
  [
    '团购群三年没散，只做了三件事',
    '一、每周固定一天开团，其他时间不发广告。\n二、坏果包赔，拍照就退，不争辩。\n三、团长自己先吃。',
    ['eggs', 'milk'],
    1,
    3,
  ],
  ['盘点表怎么设计才不会漏', '按货架走，不按品类走。', ['rice', 'oil', 'tea'], 0, 4],
  [
    '下雨天的外卖，出餐前多看一眼封口。昨天赔了三单，今天把流程改了：打包的人和封口的人分开，各签一个字，到现在一单都没有再漏',
    '供大家参考。',
    ['soup', 'dish'],
    0,
  ],
  ['试吃盘放多高合适？', '成年人的手肘。带孩子的客人多的话，再放一个矮的。', ['bread'], 2, 1],
]

/** Texts of sample posts by teachers. `content` is HTML, as from the text editor. */
const creations: [title: string, content: string, cover: string, video?: string][] = [
  [
    '三步画出有光的静物',
    `<h2>先找光</h2><p>把灯放在<b>左上方</b>，暗部自然就出来了。</p><p><img src="${samplePicturePath('palette')}"></p><p>再用大笔铺暗部，最后才画细节。</p>`,
    'palette',
  ],
  ['一支毛笔用十年的保养方法', '<p>用完<b>温水</b>洗净，笔尖朝下晾干。</p>', 'brush'],
  ['睡前十分钟的肩颈放松', '<p>跟着视频做，每个动作三十秒。</p>', 'lotus', '/sandbox/pictures/course.webm'],
  ['孩子不愿意练字怎么办', '<p>先写他自己的名字。</p><ul><li>每天三行</li><li>写完就停</li></ul>', 'scroll'],
  ['展厅布置过程记录', '<p>从空墙到开幕，一共两天。</p>', 'gallery'],
  ['长卷先画远山', '<p>淡墨打底，干透再添近处的树。</p>', 'ridge'],
]

/** Creates sample posts by shop users and by teachers. In a few posts the author's name or avatar is missing. */
export function samplePosts({ teachers, users }: Store) {
  const id = sampleIdGenerator('communitydynamic')
  const authors = users.rows.slice(0, 9)
  // Fills in what both kinds of posts have in common and takes a new id on each call. Callers set
  // categories, topics or video after spreading the result, so that their values replace the empty
  // lists.
  const post = (fields: {
    user_id: string
    user_name: string
    headimg_url: string
    title: string
    content: string
    imgs: string[]
    created_at: string
  }) => ({
    id: id(),
    video: [] as string[],
    category_ids: [] as string[],
    topic_ids: [] as string[],
    status: 1,
    order_id: '',
    updated_at: fields.created_at,
    ...fields,
  })

  // The author index moves one step further after each round of the ten texts, so a text changes
  // author when it returns. With nine authors, the first text goes to index 2 at n = 0 and to 13,
  // which is index 4, at n = 10.
  const byShops = Array.from({ length: 64 }, (_, n) => {
    // `topic` can be missing, and 0 is a valid index, so it has to be compared with undefined
    // rather than tested for truth.
    const [title, content, pictures, category, topic] = pickCyclic(written, n)
    const author = pickCyclic(authors, 2 + n + Math.floor(n / written.length))
    return {
      ...post({
        user_id: author.id,
        user_name: n === 5 ? '' : author.nickName,
        headimg_url: n === 6 ? '' : author.avatar,
        title,
        content,
        imgs: pictures.map(samplePicturePath),
        created_at: timeDaysAgo(n, pseudoRandom(n, 50) / 50),
      }),
      category_ids: [postCategories[category]!.id],
      topic_ids: topic === undefined ? [] : [topics[topic]!.topic_id],
    }
  })
  // The first teacher gets 23 posts and the next four get 5 each, which makes 43 with five
  // teachers. These posts keep an empty category list, so a filter by category does not find them.
  const byTeachers = teachers.rows.slice(0, 5).flatMap((teacher, place) =>
    Array.from({ length: place ? 5 : 23 }, (_, n) => {
      // Adding `place` makes each teacher start with a different text. The third teacher starts
      // with the one that has a video.
      const [title, content, cover, video] = pickCyclic(creations, n + place)
      return {
        ...post({
          user_id: teacher.c_user_id ?? teacher.b_user_id,
          user_name: n % 4 === 3 ? '' : teacher.name,
          headimg_url: n % 4 === 2 ? '' : teacher.image_url,
          title,
          content,
          imgs: [samplePicturePath(cover)],
          created_at: timeDaysAgo(2 * n + place + 1, pseudoRandom(n, 50) / 50),
        }),
        video: video ? [video] : [],
        topic_ids: n % 3 ? [] : [topics[1]!.topic_id],
      }
    }),
  )
  // Shop posts come first. Likes and comments are assigned by position in this list, so another
  // order would give them to other posts.
  return [...byShops, ...byTeachers]
}

/**
 * Derived from the sample rows, so a change to their fields changes the type used by the endpoints
 * too.
 */
export type Post = ReturnType<typeof samplePosts>[number]

const said = [
  '学到了，明天就试。',
  '我们店也是这样，客人确实更愿意停下来看。',
  '请问黑板是在哪里买的？',
  '谢谢分享！',
]

/** Creates sample likes of posts. Every fifth post has none. */
export const samplePraises = ({ posts, users }: Store): FollowOrPraise[] =>
  posts.rows.flatMap((post, n) =>
    users.rows.slice(0, (3 * n) % 15).map((user): FollowOrPraise => [user.id, post.id]),
  )

/** Creates sample follows between users. Only a few users have followers. */
export const sampleFollows = ({ users }: Store): FollowOrPraise[] =>
  users.rows
    .slice(0, 6)
    .flatMap((author, n) =>
      users.rows.slice(n + 1, 3 * n).map((user): FollowOrPraise => [user.id, author.id]),
    )

/** Creates sample comments on every third post. */
export function samplePostComments({ posts, users }: Store) {
  const id = sampleIdGenerator('communitycomment')
  // After the filter, `n` counts the chosen posts only. The post at position 6 has n = 2, so it
  // gets the last two texts, from the users at 2 and 3, dated three and two days ago.
  return posts.rows
    .filter((_, n) => n % 3 === 0)
    .flatMap((post, n) =>
      said.slice(n % 3).map((comment, at) => ({
        id: id(),
        dynamic_id: post.id,
        user_id: pickCyclic(users.rows, n + at).id,
        comment,
        created_at: timeDaysAgo(3 - at, 0.3 + at / 10),
      })),
    )
}
