/*
 * Serves the tools of the workbench, and keeps each user's own choice of them. The hand-written
 * list becomes one menu with ids when the module loads, and all users share it. For every request,
 * `toolsOf` narrows this menu to what the user's type and shops permit; the tool picker, the menu
 * tree, the first choice and the check before saving all build on that result, so they agree on
 * what is permitted. A choice holds only tool ids and positions, and is joined with the menu again
 * when the workbench is read.
 */
import type { Route } from '../../../src/pages/table/index.ts'
import type { EndpointGroup } from '../../api.ts'
import { paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { groupRows } from '../../framework/statistics.ts'
import { sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'
import type { User } from '../shared/session.ts'
import { isChargingSite } from '../shop/shops.ts'

/** Number of tools on the workbench until the user chooses other tools. */
const CHOSEN_AT_FIRST = 8

/**
 * Names of the tool groups with special rules. `site`: only for charging sites, `office`: only for administrators, `work` and
 * `help`: for all users.
 */
const [site, office, work, help] = ['充电站', '平台', '师傅', '帮助与账号']

/**
 * A page of the app, optionally with a query, as in
 * `businessPackage/pages/accountingCenter/reconciled?type=1`. The part before the question mark is
 * checked against the app's own routes, so a mistyped page in the list is a type error and not a
 * dead tool on the workbench.
 */
type Target = Route | `${Route}?${string}`

/**
 * All tools of the workbench with the page that each one opens. Tools without a page exist in the back end, but not in this app.
 */
const toolList: [group: string, name: string, drawing: string, page?: Target][] = [
  ['订单', '实物订单', 'order', 'adminPackage/pages/mall/order/list'],
  ['商品', '商品管理', 'goods', 'adminPackage/pages/mall/goodsspu/list'],
  ['门店', '收银台', 'till', 'adminPackage/pages/checkstand/index'],
  ['客户', '全部客户', 'customers', 'adminPackage/pages/mall/shopUser/list'],
  ['订单', '预约单', 'appointment', 'adminPackage/pages/appointmentList/index'],
  ['客户', '卡项管理', 'card', 'businessPackage/pages/card/cardOptionManage/index'],
  ['商品', '运费模板', 'freight', 'businessPackage/pages/templateFreight/index'],
  ['门店', '打印机管理', 'printer', 'adminPackage/pages/printerList/index'],
  ['门店', '数据分析', 'figures', 'assetPackage/pages/dataBoard/index'],
  ['营销', '天天神券', 'coupon', 'adminPackage/pages/dailyGodScroll/index'],
  ['门店', '门店设置', 'shop', 'adminPackage/pages/minShop/shopSetting/index'],
  ['门店', '排班管理', 'shifts', 'adminPackage/pages/arrangeList/index'],

  ['商品', '餐饮商品', 'dish', 'adminPackage/pages/mall/goodsspu/foodList'],
  ['商品', '商品分类', 'category', 'adminPackage/pages/goodscategory/index'],
  ['商品', '规格管理', 'specs', 'adminPackage/pages/skuManagement/index'],
  ['商品', '商品评价', 'review', 'adminPackage/pages/mall/goodsappraises/list'],
  ['商品', '平台商品库', 'library', 'businessPackage/pages/goodsIbrary/index'],
  ['商品', '分销商品', 'share', 'adminPackage/pages/mall/distributionGoods/list'],
  ['订单', '分销订单', 'resale', 'adminPackage/pages/mall/distributionGoods/order'],
  ['订单', '服务订单', 'service', 'adminPackage/pages/mall/serveOrder/index'],
  ['订单', '套餐卡订单', 'card', 'adminPackage/pages/mall/comboOrder/index'],
  ['订单', '咨询订单', 'consult', 'adminPackage/pages/mall/equityOrderList/index'],
  ['订单', '权益订单', 'badge', 'adminPackage/pages/mall/equityOrderList/quanyilist'],
  ['订单', '我的咨询', 'consult', 'adminPackage/pages/mall/equityOrderList/orderconsult'],
  ['订单', '售卡订单', 'card', 'businessPackage/pages/salescardOrder/index'],
  ['订单', '团购订单', 'group', 'adminPackage/pages/mall/order/groupHeadList'],
  ['订单', '退款单列表', 'refund', 'adminPackage/pages/mall/orderrefunds/list'],
  ['订单', '退货单列表', 'refund', 'adminPackage/pages/mall/refndsGoods/index'],
  ['配送', '装车计划', 'truck', 'adminPackage/pages/logistics/list/list'],
  ['配送', '入库记录', 'parcel', 'adminPackage/pages/logistics/inventoryRecords/inventoryRecords'],
  ['配送', '今日运单', 'route', 'adminPackage/pages/logistics/waybill/waybill'],
  ['配送', '历史运单', 'route', 'adminPackage/pages/logistics/waybillHistory/waybillHistory'],
  ['配送', '收款方式', 'collect', 'adminPackage/pages/logistics/wayCollection/wayCollection'],
  ['配送', '收款码', 'collect', 'adminPackage/pages/logistics/paymentOnline/paymentOnline'],
  ['客户', '客户档案', 'article', 'healthPackage/pages/selectTester/selectTester'],
  ['客户', '会员等级', 'level', 'adminPackage/pages/memberLevel/index'],
  ['客户', '积分账户', 'points', 'adminPackage/pages/pointAccount/index'],
  ['客户', '关注用户', 'fans', 'adminPackage/pages/mall/followUser/index'],
  ['客户', '健康客户', 'badge', 'businessPackage/pages/healthServer/list'],
  ['客户', '商城用户', 'customers', 'adminPackage/pages/mall/userInfo/list'],
  ['客户', '微店用户', 'fans', 'adminPackage/pages/minShop/userheadgroup/index'],
  ['客户', '我的粉丝', 'fans', 'adminPackage/pages/mall/manageFans/index'],
  ['客户', '通讯录', 'customers', 'timPackage/pages/TUI-Firends/TUI-Firends-List/TUI-Firends-List'],
  ['营销', '优惠券', 'coupon', 'adminPackage/pages/mall/coupon/couponinfo'],
  ['营销', '领券记录', 'badge', 'adminPackage/pages/mall/coupon/couponuser'],
  ['营销', '优惠券订单', 'order', 'adminPackage/pages/mall/couponOrder/couponOrder'],
  ['营销', '满减满折', 'reduction', 'adminPackage/pages/mall/fullDecrement/fullDecrement'],
  ['营销', '第二份半价', 'half', 'adminPackage/pages/mall/halfPrice/index'],
  ['营销', '拼团配置', 'group', 'adminPackage/pages/mall/groupon/grouponinfo'],
  ['营销', '拼团记录', 'group', 'adminPackage/pages/mall/groupon/grouponuser'],
  ['营销', '砍价配置', 'bargain', 'adminPackage/pages/mall/bargain/bargaininfo'],
  ['营销', '砍价记录', 'bargain', 'adminPackage/pages/mall/bargain/bargainuser'],
  ['营销', '秒杀商品', 'flash', 'adminPackage/pages/mall/seckill/seckillinfo'],
  ['营销', '秒杀会场', 'venue', 'adminPackage/pages/mall/seckill/seckillhall'],
  ['营销', '幸运大转盘', 'wheel', 'adminPackage/pages/mall/turntable/turntableManage'],
  ['营销', '积分明细', 'points', 'adminPackage/pages/mall/points/pointsrecord'],
  ['营销', '神券示例', 'coupon', 'adminPackage/pages/mall/daydayCoupon/index'],
  ['预约', '预约主体', 'badge', 'adminPackage/pages/appointmentList/appointmenMain'],
  ['预约', '员工排班', 'shifts', 'adminPackage/pages/scheduling/index'],
  ['预约', '抢单大厅', 'flash', 'adminPackage/pages/appointmentList/OrderGrabbingHall/OrderGrabbingHall'],
  ['预约', '合作技师', 'staff', 'businessPackage/pages/appoint/shareMenberLIst'],
  ['预约', '技师黑名单', 'privacy', 'businessPackage/pages/appoint/blacklist'],
  ['预约', '在线咨询', 'consult', 'adminPackage/pages/onlineConsultant/index'],
  ['门店', '员工列表', 'staff', 'adminPackage/pages/mall/employeeList/index'],
  ['门店', '营业信息', 'hours', 'adminPackage/pages/shopInfo/index'],
  ['门店', '外卖设置', 'dish', 'adminPackage/pages/waimai/index'],
  ['门店', '配送设置', 'truck', 'adminPackage/pages/shopDelivery/index'],
  ['门店', '运营设置', 'switches', 'adminPackage/pages/operating/index'],
  ['门店', '订单设置', 'switches', 'adminPackage/pages/orderSet/index'],
  ['门店', '店铺资料', 'badge', 'businessPackage/pages/minShop/shopSetting/index'],
  ['结算', '结算账户', 'bank', 'businessPackage/pages/accountSet/index'],
  ['结算', '待对账账单', 'statement', 'businessPackage/pages/accountingCenter/reconciled?type=1'],
  ['结算', '已对账账单', 'statement', 'businessPackage/pages/accountingCenter/reconciled?type=2'],
  ['结算', '结算中心', 'statement', 'adminPackage/pages/settleCenter/index'],
  ['结算', '开单记录', 'order', 'adminPackage/pages/billingRecords/billingRecords'],
  ['结算', '我的发票', 'order', 'assetPackage/pages/invoiceManager/invoiceManager'],
  ['钱包', '佣金提现', 'bank', 'assetPackage/pages/applyCashout/applyCashout'],
  ['钱包', '我的余额', 'collect', 'assetPackage/pages/userBalance/userBalance'],
  ['钱包', '租赁余额', 'collect', 'assetPackage/pages/userBalance/new_userBalance'],
  ['钱包', '我的积分', 'points', 'assetPackage/pages/userIntegral/userIntegral'],
  ['钱包', '微店业绩', 'figures', 'assetPackage/pages/performance/index'],
  ['钱包', '素材库', 'library', 'assetPackage/pages/materialStore/materialStore'],
  ['联营', '联营店铺', 'joint', 'adminPackage/pages/lianYInShop/index'],
  ['联营', '联营审核', 'joint', 'adminPackage/pages/lianYinShopExamineList/index'],
  ['客资', 'AI雷达', 'radar', 'businessPackage/pages/CustomerCapital/AIRadar'],
  ['客资', '我的客资', 'lead', 'businessPackage/pages/CustomerCapital/customerResources'],
  ['客资', '公海池留资', 'lead', 'businessPackage/pages/CustomerCapital/openSeaPool'],
  ['客资', '处理客资', 'lead', 'businessPackage/pages/CustomerCapital/handlingCustomer'],
  ['客资', '我的客户', 'customers', 'businessPackage/pages/CustomerCapital/customList'],
  ['客资', '关注会员', 'fans', 'businessPackage/pages/CustomerCapital/followMembers'],
  ['客资', '会员详情', 'badge', 'businessPackage/pages/CustomerCapital/menberDetail'],
  ['客资', '客户资料', 'badge', 'adminPackage/pages/mall/shopUser/edit'],
  ['客资', '客资成交', 'lead', 'adminPackage/pages/mall/shopUser/handle'],
  ['客资', '赠送优惠券', 'coupon', 'adminPackage/pages/mall/shopUser/otherModel'],
  ['课程', '线上课程', 'study', 'microClass/pages/courseManage/onlineCourse/singleCourse/list'],
  ['课程', '线上系列课', 'study', 'microClass/pages/courseManage/onlineCourse/seriesCourse/list'],
  ['课程', '线下课程', 'place', 'microClass/pages/courseManage/offlineCourse/list'],
  ['课程', '我的学员', 'customers', 'microClass/pages/educationalAdmin/student/list'],
  ['课程', '课程考勤', 'hours', 'microClass/pages/educationalAdmin/workAttendance/schedule'],
  ['课程', '教师管理', 'staff', 'microClass/pages/teacherManage/list'],
  ['课程', '个人资料', 'badge', 'microClass/pages/teacherManage/editInfo'],
  ['课程', '商学院', 'article', 'microClass/pages/bussinessCollect/bussinessCollect'],
  ['课程', '个人创作', 'article', 'microClass/pages/themeCreate/myCreate'],
  ['课程', '发布创作', 'study', 'microClass/pages/themeCreate/publish'],
  ['社区', '商家社区', 'fans', 'findPackage/pages/find/find'],
  ['社区', '员工名片', 'card', 'businessPackage/pages/businessCard/businessCardList'],
  ['社区', '我的名片', 'badge', 'businessPackage/pages/businessCard/businessCardDeatil'],
  ['租赁', '租赁订单', 'order', 'businessPackage/pages/leaseGoods/orderList/list'],
  ['租赁', '租赁商品', 'goods', 'businessPackage/pages/leaseGoods/goodsList/goodsList'],
  ['团餐', '团餐订单', 'order', 'businessPackage/pages/groupMeal/orderList'],
  ['团餐', '团餐商品', 'dish', 'businessPackage/pages/groupMeal/goods'],
  ['团餐', '团餐信息', 'switches', 'businessPackage/pages/groupMeal/detail'],
  ['团餐', '申请团餐', 'badge', 'businessPackage/pages/groupMeal/apply'],
  ['团餐', '餐饮自提', 'collect', 'businessPackage/pages/foodPickUpOrder/index'],
  ['商品', '批采商城', 'wholesale'],
  ['客户', '直播带货', 'live'],

  [site, '充电订单', 'charge', 'iotChargingPilePackage/pages/chargeOrder/index'],
  [site, '占位费订单', 'parking', 'iotChargingPilePackage/pages/occupyOrder/index'],
  [site, '我的场地', 'place', 'iotChargingPilePackage/pages/site/siteList/index'],
  [site, '我的设备', 'pile', 'iotChargingPilePackage/pages/device/deviceList/index'],
  [site, '故障报修', 'repair', 'iotChargingPilePackage/pages/faultReport/list'],
  [site, '计费模版', 'tariff', 'iotChargingPilePackage/pages/billingtemplate/index'],
  [site, '计费设置', 'settings', 'iotChargingPilePackage/pages/billingsettings/index'],
  [site, '站点看板', 'figures', 'assetPackage/pages/dataBoard/iotBoards'],
  [site, '租赁设备', 'library', 'devicePackage/pages/lease/index'],
  [site, '设备异常', 'consult', 'devicePackage/pages/abnormal/index'],
  [site, '创建企业', 'category', 'devicePackage/pages/enterprise/form'],
  [site, '员工管理', 'staff', 'devicePackage/pages/staff/index'],

  [work, '工单列表', 'order', 'workOrderPackage/pages/workorderList/workorderList'],
  [work, '接单大厅', 'flash', 'workOrderPackage/pages/receivingHall/receivingHall'],
  [work, '师傅列表', 'staff', 'workOrderPackage/pages/worker/workerList/workerList'],
  [work, '申请新能力', 'badge', 'workOrderPackage/pages/applyNewCapabilities/applyNewCapabilities'],
  [work, '邀请二维码', 'share', 'adminPackage/pages/qrCode/qrCode'],
  [work, '技术指导', 'repair', 'adminPackage/pages/technicalGuidance/technicalGuidance'],

  [office, '积分配置', 'rules', 'adminPackage/pages/mall/points/pointsconfig'],
  [office, '店铺设置', 'settings', 'adminPackage/pages/mall/shop/list'],
  [office, '提现申请单', 'bank', 'assetPackage/pages/withdrawalApplication/withdrawalApplication'],

  [help, '学习资料', 'study', 'adminPackage/pages/study/studyCenter'],
  [help, '文章列表', 'article', 'adminPackage/pages/article/article-list/index'],
  [help, '个人主页', 'badge', 'adminPackage/pages/userCode/userCode'],
  [help, '隐私管理', 'privacy', 'adminPackage/pages/privacyManagement/index'],
]

/**
 * Ids are given out once, in the order of `toolList`, and are then the same for all users and
 * requests. Inserting a tool in the middle moves the ids of the tools after it. Saved choices
 * refer to these ids, but they live in memory and don't outlast the menu they belong to.
 */
const id = sampleIdGenerator('sysmenu')
/**
 * Pages get a leading slash here, so `adminPackage/pages/checkstand/index` becomes
 * `/adminPackage/pages/checkstand/index`. Tools without a page, such as 直播带货, get an empty
 * `component`. The endpoints below spread these objects into new ones before adding fields, which
 * matters because the menu is shared between users.
 */
const menu = toolList.map(([group, name, drawing, page]) => ({
  id: id(),
  group,
  name,
  icon: samplePicturePath(`tools/${drawing}`),
  component: page ? `/${page}` : '',
}))

/**
 * One tool on a user's workbench. The app sends choices in this form, and they are stored in the
 * same form.
 */
interface Choice {
  /**
   * Id of a tool in `menu`. Reading the workbench relies on the tool being there, which the check
   * before saving ensures.
   */
  menuId: string
  /** Position on the workbench, starting at 1. */
  stor: number
}

/** Endpoints for the tools that a user is allowed to open, and for the tools that the user has chosen for the workbench. */
export const workbenchMenuEndpoints: EndpointGroup = (api, { shops }) => {
  // The result keeps the order of `toolList`, on which the first choice depends. It is worked out
  // anew on each call, so a change of the user's type or shops takes effect with the next request.
  function toolsOf({ shopIds, type }: User) {
    // One boolean per shop of the user, true for a charging site. Two shops of which one is a
    // charging site give one true and one false.
    const runs = shopIds.map((shop) => isChargingSite(shops.get(shop)))
    return menu.filter(({ group }) => {
      // This test has to come first. Otherwise the last line would treat these tools like ordinary
      // shop tools and show them to everyone with an ordinary shop.
      if (group === office) return type === '1'
      // A tool for charging sites needs a true in `runs`, and a tool for ordinary shops needs a
      // false. With `[true]`, a user sees the group 充电站 but not 订单; with `[false]` it is the other
      // way round, and with both values the user sees both. Without shops `runs` is empty and
      // neither kind matches, which leaves 师傅 and 帮助与账号, and for type 1 also 平台.
      return group === work || group === help || runs.includes(group === site)
    })
  }

  // Saved choices by user id. A missing entry means that the user has never saved one, which is
  // different from an empty list. The map is created with the endpoints and kept in memory only.
  const chosen = new Map<string, Choice[]>()
  // Takes the first permitted tools in the order of `toolList`, which is why the list starts with
  // a mix of groups. A user with only charging sites gets 充电订单 to 站点看板. A user without shops gets
  // the six tools of 师傅, filled up with two of the next permitted group. The result isn't saved,
  // so it follows later changes of the user's shops.
  const firstChoice = (user: User): Choice[] =>
    toolsOf(user)
      .slice(0, CHOSEN_AT_FIRST)
      .map((tool, index) => ({ menuId: tool.id, stor: index + 1 }))

  api.get('/upms/shop/r/common', ({ user, query }) => {
    // `??` falls back only when nothing was saved, so a workbench that the user has emptied stays
    // empty. The position is called `stor` in a choice but `sort` in the answer.
    const rows = (chosen.get(user.id) ?? firstChoice(user)).map(({ menuId, stor }) => ({
      ...menu.find((tool) => tool.id === menuId)!,
      sort: stor,
    }))
    // Sorting comes before paging, so that the first page holds the first positions, whatever
    // order the choices were saved in.
    return paginate(filterAndSort(rows, { ascs: 'sort' }), query)
  })
  // Replaces the whole choice and doesn't merge it with the earlier one, so the app has to send
  // all tools that should remain.
  api.post<Choice[]>('/upms/shop/r/common', ({ user, body }) => {
    const granted = toolsOf(user).map((tool) => tool.id)
    // A single tool that isn't permitted rejects the whole list, and the earlier choice stays as
    // it was, because `refuse` leaves the handler before anything is stored. An empty list passes
    // the check and clears the workbench.
    if (!body.every(({ menuId }) => granted.includes(menuId))) refuse('没有该菜单的权限')
    chosen.set(user.id, body)
  })

  // Lists the permitted tools by group, for choosing among them. A group's id is its position in
  // this answer, so the same group can have different ids for two users: 师傅 comes after other
  // groups for a user with shops, but can be the first for a user without. Only the ids of the
  // tools themselves are stable, and those are what a choice has to contain. Groups without a
  // permitted tool don't appear.
  api.get('/upms/shop/r', ({ user }) =>
    groupRows(toolsOf(user), (tool) => tool.group).map(([name, found], index) => ({
      id: String(index + 1),
      name,
      children: found.map((tool) => ({ ...tool, label: tool.name })),
    })),
  )
  // The same permitted tools as a tree with a single root and no groups. `path` is empty for each
  // tool, while its page is still in `component`.
  api.get('/upms/menu', ({ user }) => [
    {
      id: '1',
      path: '/mall',
      name: '商城管理',
      children: toolsOf(user).map((tool) => ({ ...tool, path: '' })),
    },
  ])
}
