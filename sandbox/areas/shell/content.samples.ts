/*
 * Builds the sample articles, videos, comments and agreements from texts written by hand. A text
 * names its picture by drawing only, and the cover address made from that name leads back to
 * `readPictureAsWideCover`, which widens the square drawing on request. Articles and videos have
 * to be made before the comments, because comments point to their ids, and replies in turn point
 * to the ids of comments. Dates and numbers follow from positions in the lists, so moving an entry
 * changes its values.
 */
import { readFileSync } from 'node:fs'
import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
} from '../../framework/values.ts'
import type { User } from '../shared/session.ts'

/**
 * 'shop-fruit' becomes `/sandbox/covers/shop-fruit.svg`, and the endpoint for covers then reads
 * `shop-fruit.svg` from the pictures folder. A new drawing therefore needs a file of exactly that
 * name.
 */
const coverAddress = (drawing: string) => `/sandbox/covers/${drawing}.svg`

/** Returns a sample picture as SVG text, with margins at the left and right so that it has the format of a cover picture. */
export const readPictureAsWideCover = (pictureFileName: string): string =>
  readFileSync(new URL(`../../pictures/${pictureFileName}`, import.meta.url), 'utf8')
    .replace('0 0 72 72', '-28 0 128 72')
    .replace('M0 0h72v72H0z', 'M-28 0h128v72H-28z')

/** The paragraphs of an article. The keys are the headings. */
type Sections = Record<string, string>

/**
 * Sections appear in the order in which they are written. A heading that is just a whole number,
 * such as '2', would break this, because JavaScript lists such keys first.
 */
const sectionsHtml = (sections: Sections) =>
  Object.entries(sections)
    .map(([heading, text]) => `<h3>${heading}</h3><p>${text}</p>`)
    .join('')

/**
 * An article before it has an id, a category or dates. `sampleArticlesAndCategories` adds these.
 */
interface Text {
  title: string
  author: string
  introduction: string
  drawing: string
  sections: Sections
}

/**
 * Articles for merchants, by category name. The order of the keys decides the order of the
 * categories and shifts the dates of their articles.
 */
const forMerchants: Record<string, Text[]> = {
  开店必读: [
    {
      title: '新店开张第一周，先把这五件事做好',
      author: '商家学院',
      introduction: '从上架、试单到教会店员核销，按这份清单准备，开张当天不慌。',
      drawing: 'shop-fruit',
      sections: {
        '一、商品先上三十款':
          '不必等全部商品拍完照再开张。先上架卖得最快的三十款，价格、规格和库存核对一遍，其余的每天补几款。',
        '二、自己下一单':
          '用自己的手机走一遍：选商品、付款、接单、核销、退款。顾客会卡住的地方，你会先卡住。',
        '三、教会每位店员核销': '让每个人都扫一次券、核销一次服务。忙的时候没有时间现学。',
        '四、把收款码放在收银台左侧': '多数顾客右手拿手机，码放在左侧，扫码时不挡住后面的人。',
        '五、每晚看三个数': '订单数、客单价、退款数。连续记七天，第二周进多少货心里就有底了。',
      },
    },
    {
      title: '商品主图怎么拍：一扇窗、一张白纸就够了',
      author: '陈列顾问 周岚',
      introduction: '不用相机和灯光，靠窗的桌子加一张白卡纸，手机也能拍出干净的主图。',
      drawing: 'apple',
      sections: {
        找光: '上午十点前后，把桌子挪到不直晒的窗边，关掉店里的顶灯，颜色才不会偏黄。',
        垫白: '白卡纸一半铺在桌上，一半靠墙立起来，中间自然弯过去，背景就看不到接缝。',
        留边: '商品占画面的八成，四周留空。列表里的图很小，字和贴纸放上去只会更乱。',
      },
    },
    {
      title: '打烊前十分钟：对账、补货、看明天的预约',
      author: '商家学院',
      introduction: '把收尾的事固定成一张表，谁值班都不会漏。',
      drawing: 'card',
      sections: {
        对账: '打开经营数据，看今天的收款合计和现金抽屉是否一致。差额当天查，最容易查清。',
        补货: '在商品列表里筛选库存不足的商品，记下要补的数量，顺手把已经卖完的下架。',
        看预约: '确认明天第一位顾客几点到、由谁接待。需要提前准备材料的服务，今晚就备好。',
      },
    },
  ],
  经营技巧: [
    {
      title: '客单价上不去？试试把两件常一起买的放在一起',
      author: '运营顾问 何嘉',
      introduction: '苏州一家社区水果店只调整了货架和搭配价，三周后客单价从 32 元涨到 41 元。',
      drawing: 'orange',
      sections: {
        从订单里找搭档: '翻最近一百张订单，看哪两样商品常常同时出现。这家店的答案是橙子和酸奶。',
        只便宜一点点: '单买合计 45 元，一起买 42 元。优惠不用大，顾客要的是一个顺手带走的理由。',
        每两周换一次: '同一组搭配放久了就没人看了。换的时候留下卖得最好的那一组。',
      },
    },
    {
      title: '顾客说“再看看”，怎么接话不惹人烦',
      author: '运营顾问 何嘉',
      introduction: '一句具体的提醒，比十句“喜欢可以试试”更管用。',
      drawing: 'shop-beauty',
      sections: {
        先让开半步: '“再看看”多半是需要一点空间。退后半步，说一句“我就在收银台，有事叫我”。',
        给一条有用的信息: '“这款本周六恢复原价”“蓝色只剩一件小码”，说事实，不催促。',
        记下来: '顾客走后，在客户备注里写一句她看过什么。下次见面，第一句话就有了。',
      },
    },
    {
      title: '差评来了先别急着解释，按这个顺序回复',
      author: '商家学院',
      introduction: '道歉、说明、补救、邀请。四句话写完，别的顾客也看得见。',
      drawing: 'dish',
      sections: {
        二十四小时内回复: '没有回复的差评，比差评本身更伤店。',
        四句话: '先为不好的体验道歉；再说清是哪里出了问题；给出具体的补救；最后请对方再来一次。',
        不要做的事: '不要在评价里争论，不要公开顾客的电话和订单，也不要请人刷好评盖过去。',
      },
    },
  ],
  活动策划: [
    {
      title: '会员日怎么定：选你最冷清的那一天',
      author: '活动策划 苏琪',
      introduction: '把优惠放在周末，只是让本来就会来的人少付钱。',
      drawing: 'coupon',
      sections: {
        看一个月的客流: '在经营数据里按星期几比较订单数，最少的那一天就是会员日的候选。',
        优惠要好记: '“每周三会员八八折”比“满 128 减 15 再送积分”更容易传开。',
        提前一天提醒: '周二傍晚给会员发一条消息，写清楚明天有什么，而不只是“会员日来啦”。',
      },
    },
    {
      title: '年货节备货清单：哪些早订，哪些现进',
      author: '活动策划 苏琪',
      introduction: '礼盒提前四周，鲜货提前三天。附一张可以直接照抄的时间表。',
      drawing: 'grapes',
      sections: {
        提前四周: '礼盒、包装袋、贺卡。数量按去年同期的一点二倍订，宁可少一点。',
        提前两周: '坚果、粮油和酒水。先和供货商谈好退换，再决定订多少。',
        提前三天: '水果、糕点和鲜花。分两批进，第二批看第一批的销量再定。',
      },
    },
  ],
}

/** Articles for customers. The study centre for merchants doesn't show them. */
const forCustomers: Record<string, Text[]> = {
  顾客须知: [
    {
      title: '积分怎么用',
      author: '客服中心',
      introduction: '积分可在结算时抵扣，也可兑换优惠券。',
      drawing: 'voucher',
      sections: { 抵扣: '结算时勾选“使用积分”，系统会自动算出最多可抵的金额。' },
    },
  ],
}

/**
 * Flattens the nested texts into two lists that are linked by `categoryId`.
 */
export function sampleArticlesAndCategories() {
  const [categoryId, id] = [sampleIdGenerator('articlecategory'), sampleIdGenerator('articleinfo.merchant')]
  const channels: [number, Record<string, Text[]>][] = [
    [2, forMerchants],
    [1, forCustomers],
  ]
  // Each category gets its id here, once, and stays next to its texts. The second pass reads that
  // same id, so an article can't point to a category that isn't in the list.
  const texts = channels.flatMap(([participationChannel, byCategory]) =>
    Object.entries(byCategory).map(([name, texts]) => ({
      category: { id: categoryId(), name, participationChannel },
      texts,
    })),
  )
  // `place` is the category's position across both channels, 0 to 3, and `index` the article's
  // position in its category. `4 * index + place` is thus different for each article: the second
  // article of the first category was created 4 + 0 + 2 = 6 days ago and updated 5 days ago. A
  // fifth category would begin to repeat days.
  const articles = texts.flatMap(({ category, texts }, place) =>
    texts.map(({ title, author, introduction, drawing, sections }, index) => ({
      id: id(),
      categoryId: category.id,
      articleTitle: title,
      authorName: author,
      articleIntroduction: introduction,
      picUrl: coverAddress(drawing),
      articleContent: `<p><img src="${coverAddress(drawing)}"></p>${sectionsHtml(sections)}`,
      likeCount: 12 + pseudoRandom(index, 180),
      createTime: timeDaysAgo(4 * index + place + 2, 0.4),
      updateTime: timeDaysAgo(4 * index + place + 1, 0.4),
    })),
  )
  return { categories: texts.map(({ category }) => category), articles }
}

/**
 * Title, drawing, author and summary of each video. `as const` makes every line a tuple of four,
 * so that `sampleVideos` can take it apart by position.
 */
const videoLines = [
  [
    '三分钟学会货架陈列：主推商品放在视线高度',
    'shop-fruit',
    '陈列顾问 周岚',
    '顾客先看与眼睛齐平的那一层。把利润高的商品移上去，把大包装放到底层，再用一张价签引导视线。',
  ],
  [
    '从接单到核销：一笔预约订单的完整流程',
    'scissors',
    '商家学院',
    '跟着素颜坊的店员走一遍：确认预约、分派技师、到店核销、邀请评价。',
  ],
  [
    '水果店老板的一天：凌晨四点的批发市场',
    'watermelon',
    '商家故事',
    '挑瓜听声，验箱看底。开店十二年的沈老板讲他怎样把损耗压到百分之三。',
  ],
  [
    '直播前的准备：灯光、话术和库存',
    'cream',
    '活动策划 苏琪',
    '第一次直播最怕冷场和超卖。开播前按这三项检查一遍，就能安心开口。',
  ],
  [
    '用积分留住老顾客，而不是送出利润',
    'card',
    '运营顾问 何嘉',
    '积分规则越简单越有人用。视频里算了一笔账：送多少、抵多少，才不亏。',
  ],
  ['新版工作台导览', 'logo', '商家学院', '常用工具可以自己排序。两分钟看完所有入口。'],
] as const

export function sampleVideos() {
  const id = sampleIdGenerator('videoinfo')
  // The position decides the details. The third and the sixth video have no picture of the author,
  // the first gets `face-1` and the fourth `face-4`. The first five are recommended and the sixth
  // isn't. Creation dates lie 3, 9, 15, 21, 27 and 33 days back.
  return videoLines.map(([title, drawing, author, summary], index) => ({
    id: id(),
    title,
    images: coverAddress(drawing),
    url: '/sandbox/pictures/lesson.webm',
    author,
    authorUrl: index % 3 === 2 ? '' : samplePicturePath(`face-${1 + index}`),
    readings: 380 + pseudoRandom(index, 9000),
    likes: 7 + pseudoRandom(index, 300),
    summary,
    recommend: index < 5 ? 1 : 0,
    createTime: timeDaysAgo(6 * index + 3, 0.5),
  }))
}

/**
 * A subject with n comments gets the first n of these, so the highest number in `counts` can't
 * usefully exceed the length of this list.
 */
const remarks = [
  '照着做了一周，收银台前面真的不堵了。',
  '写得很实在，已经转给店员了。',
  '请问小店只有一个人，也适用吗？',
  '图片那一段帮了大忙，之前拍出来总是发黄。',
  '我们店试过，第二周才看出效果，大家别太早放弃。',
  '希望多讲讲餐饮店的例子。',
  '收藏了，下个月搞活动用得上。',
  '价格那里我有不同看法，老顾客其实更在意新鲜。',
  '讲得清楚，不啰嗦。',
  '能不能出一份可以打印的清单？贴在仓库门口。',
  '昨天开会专门放给大家看了一遍，年轻店员说比培训手册好懂，我自己也补了不少以前没注意到的细节。',
  '期待下一期！',
]
const answers = [
  '适用的，我也是一个人看店。',
  '同问。',
  '可以先从最忙的那两个小时试起。',
  '谢谢，明天就试。',
  '效果怎么样？记得回来说一声。',
]

/**
 * Numbers of comments on the sample articles and videos. `answerCounts` contains the numbers of replies to the first comment on
 * each one.
 */
const counts = [12, 3, 1, 0, 5]
/**
 * Read at the same position as `counts`. Where `counts` has 0, this has to be 0 too, since there
 * would be no first comment to reply to.
 */
const answerCounts = [5, 2, 0, 0, 3]

/**
 * Returns comments and replies in one flat list. `about` holds the id of an article, a video or a
 * comment, and the tree is put together only when it is requested.
 */
export function sampleContentComments(articlesAndVideos: { id: string }[], users: User[]) {
  const id = sampleIdGenerator('comment')
  const comment = (about: string, text: string, days: number, index: number) => {
    // Name and picture are copied from the user, so the comment keeps them when the profile
    // changes later.
    const { nickName, avatar } = pickCyclic(users, index)
    return { id: id(), about, text, nickName, headimgUrl: avatar, createTime: timeDaysAgo(days, 0.6) }
  }
  return articlesAndVideos.flatMap((subject, place) => {
    // Comment number `index` is `index + 1` days old, so the first one is the newest.
    const written = remarks
      .slice(0, pickCyclic(counts, place))
      .map((text, index) => comment(subject.id, text, index + 1, place + index))
    // Replies are 0 days old and thus newer than the comment they belong to, which is at least one
    // day old. The user is picked one position further on than for the first comment, so with two
    // or more users nobody's comment gets its first reply from its own author.
    const answered = answers
      .slice(0, pickCyclic(answerCounts, place))
      .map((text, index) => comment(written[0]!.id, text, 0, place + index + 1))
    return [...written, ...answered]
  })
}

/** Returns the HTML of a page in the `pages` folder, without the page's heading. */
const pageHtml = (name: string) =>
  /<\/h1>(.*)<\/body>/s.exec(readFileSync(new URL(`../../pages/${name}.html`, import.meta.url), 'utf8'))![1]!

/** The tenant's agreements, by agreement type. */
export const agreements: Record<string, { agreementName: string; content: string }> = {
  2: {
    agreementName: '商家入驻协议',
    content: sectionsHtml({
      一: '申请人应提交真实有效的营业执照和联系方式。资料变更后，请在七日内更新。',
      二: '平台在三个工作日内完成审核，并以短信告知结果。',
      三: '店铺应当按页面所示的价格和承诺提供商品与服务，并承担售后责任。',
    }),
  },
  4: {
    agreementName: '操作指南',
    content: sectionsHtml({
      登录: '输入手机号码，获取短信验证码后登录；也可以切换为账号密码登录。',
      选择店铺: '管理多家店铺时，点击工作台顶部的店铺名称切换。',
      常用工具: '在工作台点击“编辑”，把每天要用的工具排到前面。',
    }),
  },
  6: { agreementName: '隐私政策', content: pageHtml('privacy') },
  7: { agreementName: '用户协议', content: pageHtml('agreement') },
  10: {
    agreementName: '技师入驻申请协议',
    content: sectionsHtml({
      一: '申请人应年满十八周岁，并持有所申请项目要求的资格证书。',
      二: '接单后应按约定时间到达；无法履约时，至少提前两小时告知顾客和店铺。',
    }),
  },
}
