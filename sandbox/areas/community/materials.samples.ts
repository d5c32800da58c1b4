/*
 * Builds the rows of the marketing post table by combining a few fixed texts with authors and
 * goods from the store. The rows have the same basic fields as community posts, so the post
 * endpoints can filter and show both kinds with the same code. They take their category ids from
 * the community samples and have no topics.
 */
import {
  timeDaysAgo,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  sampleIdGenerator,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { postCategories } from './posts.samples.ts'

/** Texts of sample posts. `category` is an index into `postCategories`. */
const written: [title: string, content: string, pictures: string[], category: number][] = [
  [
    '冬至饺子礼盒，今天下单明早送到',
    '<p>三种馅料，<b>手工现包</b>，一盒够一家三口。</p><ul><li>猪肉白菜</li><li>韭菜鸡蛋</li><li>虾仁玉米</li></ul>',
    ['dumplings', 'soup'],
    1,
  ],
  [
    '烟台红富士，坏果包赔',
    '<p>脆甜多汁，产地直发。<br>收到有坏果，拍照就退。</p>',
    ['apple', 'orange', 'grapes'],
    5,
  ],
  ['早餐组合：牛奶加全麦面包', '<p>每天 <strong>7:00</strong> 前送到门口。</p>', ['milk', 'bread'], 5],
  ['年货陈列海报，打印出来就能用', '<p>红底金字，A3 大小。</p>', ['promotion'], 2],
  ['老客户回访话术', '<p>先问上次买的好不好，再说今天有什么。</p>', [], 3],
]

/** Creates sample marketing posts, which merchants share on other platforms to promote goods. */
export function sampleMarketingPosts({ goods, users }: Store) {
  const id = sampleIdGenerator('communitymaterial')
  // Takes the second to fourth users and leaves out the first.
  const authors = users.rows.slice(1, 4)
  // The index alone sets text, author, age and goods. For n = 7 the goods slice runs from 2 to 6,
  // which gives four goods if the shop data has that many. The range is one to four.
  return Array.from({ length: 38 }, (_, n) => {
    const [title, content, pictures, category] = pickCyclic(written, n)
    const author = pickCyclic(authors, n)
    const created_at = timeDaysAgo(n, pseudoRandom(n, 50) / 50)
    return {
      id: id(),
      user_id: author.id,
      user_name: author.nickName,
      headimg_url: author.avatar,
      title,
      content,
      imgs: pictures.map(samplePicturePath),
      video: [],
      category_ids: [postCategories[category]!.id],
      topic_ids: [],
      status: 1,
      order_id: '',
      created_at,
      updated_at: created_at,
      follow_user_count: 12 + 7 * n,
      goods: goods.rows.slice(n % 5, (n % 5) + (n % 4) + 1).map((one) => ({
        goods_picture: one.picUrls[0] ?? '',
        goods_name: one.name,
      })),
    }
  })
}
