/*
 * Gathers the British English texts, one module per group, into the single object `messages`. Each
 * group comes from the default export of its module and is stored under a group name. The groups
 * have to fit the type `Messages`, which comes from the `zh-cn` module, so the type check compares
 * the two languages. That import is for the type only and loads none of the other language's texts
 * at run time.
 */
import addBargain from './en-gb/addBargain'
import addGoods from './en-gb/addGoods'
import addPing from './en-gb/addPing'
import addSeckill from './en-gb/addSeckill'
import addSeckillList from './en-gb/addSeckillList'
import agency from './en-gb/agency'
import applyAgent from './en-gb/applyAgent'
import bargaininfo from './en-gb/bargaininfo'
import bargainuser from './en-gb/bargainuser'
import bargainuserDetail from './en-gb/bargainuserDetail'
import businessCard from './en-gb/businessCard'
import Capital from './en-gb/Capital'
import chargeOrderList from './en-gb/chargeOrderList'
import checkstand from './en-gb/checkstand'
import codelogin from './en-gb/codelogin'
import commentCommodity from './en-gb/commentCommodity'
import customer from './en-gb/customer'
import DailyGodVoucher from './en-gb/DailyGodVoucher'
import device from './en-gb/device'
import feedback from './en-gb/feedback'
import find from './en-gb/find'
import grouponinfo from './en-gb/grouponinfo'
import grouponuser from './en-gb/grouponuser'
import homepage from './en-gb/homepage'
import indexWords from './en-gb/index'
import integralConfig from './en-gb/integralConfig'
import login from './en-gb/login'
import loginRegister from './en-gb/loginRegister'
import occupyOrderList from './en-gb/occupyOrderList'
import orderList from './en-gb/orderList'
import pricavy from './en-gb/pricavy'
import print from './en-gb/print'
import publicWords from './en-gb/public'
import publishTheme from './en-gb/publishTheme'
import reservation from './en-gb/reservation'
import richText from './en-gb/richText'
import seckillhall from './en-gb/seckillhall'
import seckillInfo from './en-gb/seckillInfo'
import selectSeckillGoods from './en-gb/selectSeckillGoods'
import sendGoods from './en-gb/sendGoods'
import shifu from './en-gb/shifu'
import shopSet from './en-gb/shopSet'
import shopTools from './en-gb/shopTools'
import shuDataBoardju from './en-gb/shuDataBoardju'
import siteDetail from './en-gb/siteDetail'
import siteList from './en-gb/siteList'
import SKUseting from './en-gb/SKUseting'
import staffClasses from './en-gb/staffClasses'
import themeActivity from './en-gb/themeActivity'
import themeDetail from './en-gb/themeDetail'
import upgrade from './en-gb/upgrade'
import user from './en-gb/user'
import userAccount from './en-gb/userAccount'
import userInfo from './en-gb/userInfo'
import userSetting from './en-gb/userSetting'
import verification from './en-gb/verification'
import waimaiSetting from './en-gb/waimaiSetting'

import type { Messages } from './zh-cn'

/**
 * Most entries are shorthand, so the name of an import is also the key of its group: renaming an
 * import renames the group. Spelling and capitals count, as in `pricavy`, `SKUseting` or
 * `Capital`. Two groups need an explicit key because their imports have other names; `public` is a
 * reserved word in modules and can't name an import. The texts in a group may repeat its name in
 * their own keys: "AI Radar" is at `messages.Capital['Capital.AIRadar']`, not at
 * `messages.Capital.AIRadar`.
 */
export const messages: Messages = {
  addBargain,
  addGoods,
  addPing,
  addSeckill,
  addSeckillList,
  agency,
  applyAgent,
  bargaininfo,
  bargainuser,
  bargainuserDetail,
  businessCard,
  Capital,
  chargeOrderList,
  checkstand,
  codelogin,
  commentCommodity,
  customer,
  DailyGodVoucher,
  device,
  feedback,
  find,
  grouponinfo,
  grouponuser,
  homepage,
  index: indexWords,
  integralConfig,
  login,
  loginRegister,
  occupyOrderList,
  orderList,
  pricavy,
  print,
  public: publicWords,
  publishTheme,
  reservation,
  richText,
  seckillhall,
  seckillInfo,
  selectSeckillGoods,
  sendGoods,
  shifu,
  shopSet,
  shopTools,
  shuDataBoardju,
  siteDetail,
  siteList,
  SKUseting,
  staffClasses,
  themeActivity,
  themeDetail,
  upgrade,
  user,
  userAccount,
  userInfo,
  userSetting,
  verification,
  waimaiSetting,
}
