/*
 * Fills a table with sample notes about every second customer, then lists the notes page by page
 * and adds new ones. The table is created inside the endpoint group, so both endpoints share it.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate, createTable } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator, pickCyclic, samplePicturePath } from '../../framework/values.ts'

/**
 * Text and pictures are independent: a note can have one without the other.
 */
const notes = [
  { remark: '下午三点后在家，送货前请先打电话', pictures: [] },
  { remark: '对花生过敏，推荐点心时注意', pictures: [] },
  { remark: '想办企业福利卡，月底再联系', pictures: [] },
  {
    remark:
      '中秋要给公司三十二位同事各送一份果篮，预算每份 150 元左右。\n苹果、橙子和葡萄必须有，不要榴莲；牛奶换成低温的。发票开公司抬头，九月二十日前送到吴中东路 258 号一楼前台。',
    pictures: ['apple', 'orange', 'grapes', 'milk', 'eggs'],
  },
  { remark: '', pictures: ['voucher'] },
]

/** Endpoints for notes that staff write about customers. The first sample customer has several notes. */
export const remarkEndpoints: EndpointGroup = (api, { customers }) => {
  const id = sampleIdGenerator('userremark')
  // The first customer gets all five notes, dated 1, 4, 7, 10 and 13 days back. The next one
  // chosen has place 1 and gets a single note from 2 days back.
  const remarks = createTable(
    customers.rows
      .filter((_, place) => place % 2 === 0)
      .flatMap((customer, place) =>
        (place ? [pickCyclic(notes, place)] : notes).map(({ remark, pictures }, at) => ({
          id: id(),
          userId: customer.id,
          remark,
          picUrls: pictures.map(samplePicturePath),
          remarkUserName: '陈思思',
          createTime: timeDaysAgo(place + 3 * at + 1, 0.4),
          updateTime: timeDaysAgo(place + 3 * at + 1, 0.4),
        })),
      ),
  )
  // Newest notes come first unless the query brings its own descs, which replaces this default
  // because it is spread later.
  api.get('/mall/userRemark/page', ({ query }) => paginate(remarks.rows, { descs: 'create_time', ...query }))
  api.post('/mall/userRemark', ({ body: { userId, remark, picUrls }, user }) => {
    remarks.add({ userId: customers.get(userId).id, remark, picUrls, remarkUserName: user.nickName })
  })
}
