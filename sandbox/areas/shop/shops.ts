/*
 * Supplies the sample shops and answers the requests that read or change them. The raw list is
 * turned into full records that get their level, company and settlement account by position and
 * industry, and the `Shop` type is derived from the result. The endpoints work on the same shops
 * table of the store. Which shops a user sees in the personal lists depends on the user's type and
 * `shopIds`, and the endpoints that change a shop ask `canManageShop` before they write.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { addReadEndpoints } from '../../framework/endpoints.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeDaysAgo, sampleIdGenerator, samplePicturePath } from '../../framework/values.ts'
import type { Settings } from '../../settings.ts'
import type { User } from '../shared/session.ts'
import { bankList, branches } from './banks.ts'
import { canManageShop } from './canManageShop.ts'
import { withShopsOfOtherTenants } from './platformShops.ts'
import { refuseInvalidShopChanges } from './refuseInvalidShopChanges.ts'

/**
 * The order matters. The first shop gets the flagship level, the fourth another district, and the
 * sample sale times go to the third shop that is not a charging site. `shopIndustry` '6' marks the
 * charging sites, which get a private settlement account and no company.
 */
const shopList = [
  {
    name: '城南鲜果生活超市（吴中路旗舰店）',
    detail: '产地直采的水果、乳品和粮油，三公里内一小时送达。',
    logo: 'shop-fruit',
    phone: '0512-65280018',
    address: '吴中东路258号',
    longitude: '120.638112',
    latitude: '31.265734',
    shopIndustry: '1',
  },
  {
    name: '素颜坊美容美发沙龙（观前街店）',
    detail: '剪发、护肤与身体护理，可在线预约。',
    logo: 'shop-beauty',
    phone: '0512-67271166',
    address: '观前街88号3楼',
    longitude: '120.627548',
    latitude: '31.311902',
    shopIndustry: '2',
  },
  {
    name: '阿婆家常菜馆',
    detail: '苏帮家常菜，堂食、自提与外卖。',
    logo: 'shop-restaurant',
    phone: '0512-65117723',
    address: '十全街615号',
    longitude: '120.634870',
    latitude: '31.298316',
    shopIndustry: '3',
  },
  {
    name: '小桥文化艺术培训中心',
    detail: '少儿美术、书法与成人瑜伽，小班授课。',
    logo: 'shop-training',
    phone: '0512-68093350',
    address: '狮山路199号2幢',
    longitude: '120.561904',
    latitude: '31.300025',
    shopIndustry: '4',
  },
  {
    name: '城东新能源充电站',
    detail: '12 台快充桩，全天开放，充电时停车免费。',
    logo: 'shop-charging',
    phone: '0512-67580906',
    address: '东环路1508号',
    longitude: '120.645317',
    latitude: '31.350284',
    shopIndustry: '6',
  },
  {
    name: '星湖街地下车库充电站',
    detail: '写字楼地下二层，工作日车位紧张，充完请尽快驶离。',
    logo: 'shop-charging',
    phone: '0512-67580907',
    address: '星湖街328号创意产业园B2层',
    longitude: '120.729102',
    latitude: '31.297841',
    shopIndustry: '6',
  },
  {
    name: '太湖新城充电站（筹建中）',
    detail: '预计下月开放。',
    logo: 'shop-charging',
    phone: '0512-67580908',
    address: '太湖新城龙翔路66号',
    longitude: '120.610263',
    latitude: '31.221475',
    shopIndustry: '6',
  },
]

const levelId = sampleIdGenerator('shoplevel')
/**
 * `sampleShops` picks from these by position: the first shop gets the first level, the others the
 * second.
 */
const levels = ['旗舰店', '标准店'].map((levelName) => ({ id: levelId(), levelName }))

/** Company that the sample shops belong to, except the charging sites. */
export const enterprise = {
  id: sampleIdGenerator('enterprise')(),
  name: '苏州城南商业管理有限公司',
  logo: samplePicturePath('logo'),
  taxpayer: 1,
  licenseNo: '91320506MA1XXXXX0A',
  license: samplePicturePath('voucher'),
  licenseBeginDate: '2019-05-20',
  licenseEndDate: '2039-05-19',
  legalPerson: '沈国强',
  legalPersonCardNo: '320501197001011234',
  legalPersonCardFront: samplePicturePath('card'),
  legalPersonCardBack: samplePicturePath('card'),
  areaInfo: '江苏省苏州市吴中区',
  situation: '城南商业广场',
  address: '吴中东路258号',
  companyIndustry: '零售业',
  businessIntroduction: '经营社区超市、美业、餐饮与培训门店。',
  transactionAmount: '1000-5000万',
  factoryArea: '1000-5000平',
  employeeCount: '50-100人',
  qualification: samplePicturePath('voucher'),
}

/**
 * The account holder is missing here because it differs by shop: `sampleShops` fills in the shop's
 * own name.
 */
const companyAccount = {
  bankCardType: '1',
  branchName: branches[0]!.bankName,
  branchCode: '102305000018',
}

/** Settlement account of a shop owner without a company. */
const ownAccount = {
  bankCardType: '2',
  settlementAccountMan: '顾长风',
  certType: '1',
  certNo: '320502198603124418',
  certValidityType: '0',
  certBeginDate: '20180612',
  certEndDate: '20380612',
}

export function sampleShops({ tenant_id }: Settings, mainCategoryId: string) {
  const id = sampleIdGenerator('shopinfo')
  // `logo` is taken out of the record and becomes the picture path in both `imgUrl` and `url`. The
  // creation time moves 90 days closer with each shop: 400 + 90 * 3 = 670 days ago for the first,
  // 400 for the fourth and 130 for the seventh.
  return shopList.map(({ logo, ...shop }, index) => ({
    ...shop,
    id: id(),
    tenantId: tenant_id,
    type: 2,
    imgUrl: samplePicturePath(logo),
    url: samplePicturePath(logo),
    levelId: levels[index ? 1 : 0]!.id,
    majorId: mainCategoryId,
    province: '江苏省',
    city: '苏州市',
    area: index === 3 ? '虎丘区' : '姑苏区',
    settlementWay: 1,
    settlementInterval: 1,
    settlementBank: bankList[0]!.bankName,
    settlementBankCode: bankList[0]!.id,
    settlementAccount: '1102020000012345678',
    ...(shop.shopIndustry === '6' ? ownAccount : { ...companyAccount, settlementAccountMan: shop.name }),
    settlementBankArea: '江苏省苏州市吴中区',
    checkAccountMan: '吴美玲',
    checkAccountPhone: '13800000001',
    pointsWarn: 1000,
    isWarn: '1',
    enable: '1',
    enterpriseId: shop.shopIndustry === '6' ? null : enterprise.id,
    createTime: timeDaysAgo(400 + 90 * (3 - index), 0.3),
    updateTime: timeDaysAgo(30, 0.3),
  }))
}

/**
 * Derived from the sample records, so adding, removing or retyping a field there changes this type
 * for the code that uses it.
 */
export type Shop = ReturnType<typeof sampleShops>[number]

/** Whether the shop is a charging site. Charging sites sell neither goods nor cards. */
export const isChargingSite = (shop: Shop): boolean => shop.shopIndustry === '6'

export const shopEndpoints: EndpointGroup = (api, { categories, customers, enterprises, shops, users }) => {
  /** Returns the account of the shop's owner. If `user` is a shop owner, this is the user's own account. */
  const shopkeeperAccount = (shop: Shop, user: User) =>
    user.type === '2'
      ? user
      : (users.rows.find((one) => one.type === '2' && !one.closed && one.shopIds.includes(shop.id)) ??
        refuse('该店铺还没有店主账号，不能设置登录密码'))

  // The password is split off from the body so that it doesn't end up in the shop record. It
  // belongs to the owner's user account, which is changed separately.
  api.put<Partial<Shop> & { password?: string }>(
    '/mall/shopinfo',
    ({ user, body: { password, ...body } }) => {
      // The stored shop is needed for the permission check, as the base for judging the changes,
      // and for its picture if the request brings none. The password is set before the shop is
      // replaced, so if the shop has no owner account, the refusal comes before the shop is
      // touched.
      const shop = shops.get(body.id)
      if (!canManageShop(user, shop)) refuse('没有修改店铺资料的权限')
      refuseInvalidShopChanges(body, shop, levels, categories.rows)
      if (password) users.change({ id: shopkeeperAccount(shop, user).id, password })
      shops.replace({ ...body, url: body.imgUrl ?? shop.imgUrl })
    },
  )
  addReadEndpoints(api, '/mall/shopinfo', shops)

  // Users of type '1' get all shops, others just those in their `shopIds`. Disabled shops are
  // still included.
  const shopsOf = (user: User) =>
    shops.rows.filter((shop) => user.type === '1' || user.shopIds.includes(shop.id))
  /** Returns the user's shops, except disabled ones. */
  const openShopsOf = (user: User) => shopsOf(user).filter((shop) => Number(shop.enable))
  api.get('/mall/shopinfo/appList', ({ user, query }) => paginate(openShopsOf(user), query).records)
  api.get('/upms/shopuser/getShopInfos', ({ user }) => shopsOf(user))
  // `enable` is text, and '0' would count as true, so it is converted to a number first. The
  // handler uses no user and gives out only the id and name of a shop.
  api.open.get('/mall/shopinfo/list/open', () =>
    shops.rows.filter(({ enable }) => Number(enable)).map(({ id, name }) => ({ id, name })),
  )
  api.get(
    '/mall/shopinfo/ig/list',
    ({ query }) => paginate(withShopsOfOtherTenants(shops.rows), query).records,
  )

  // Both paths share a handler: the permission is checked for the shop that the body's `id` names,
  // and the same body is then passed on as the change.
  for (const path of ['/mall/shopinfo/enable', '/mall/shopinfo/points/warn'])
    api.put<{ id: string }>(path, ({ user, body }) =>
      canManageShop(user, body) ? shops.change(body) : refuse('没有该门店的权限'),
    )
  api.get('/mall/shoplevel/list', () => levels)
  api.get('/mall/shopinfo/getShopQrcode/:id', () => samplePicturePath('qrcode'))
  api.get('/mall/distributionconfig', () => ({ picUrls: [samplePicturePath('promotion')] }))
  api.get('/mall/enterprise/:id', ({ params }) => enterprises.get(params.id))

  // Returns the customers assigned to the user. In the local back end, these are all customers of the user's shop.
  api.get('/mall/userheadgroup/page', ({ user, query }) => {
    // The user can also be a customer of the shop, so the user's own record is left out.
    const bound = customers.rows.filter((one) => one.shopId === user.shopId && one.id !== user.userId)
    const rows = bound.map(({ id, headimgUrl, nickName, createTime }) => ({
      id,
      imgUrl: headimgUrl,
      nickName,
      bindTime: createTime,
      headGrouper: user.userId,
    }))
    // Returns the whole result of `paginate`, whereas the shop lists above return just its
    // `records`.
    return paginate(rows, query)
  })
}
