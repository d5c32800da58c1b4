import addBargain from './zh-cn/addBargain'
import addGoods from './zh-cn/addGoods'
import addPing from './zh-cn/addPing'
import addSeckill from './zh-cn/addSeckill'
import addSeckillList from './zh-cn/addSeckillList'
import agency from './zh-cn/agency'
import applyAgent from './zh-cn/applyAgent'
import bargaininfo from './zh-cn/bargaininfo'
import bargainuser from './zh-cn/bargainuser'
import bargainuserDetail from './zh-cn/bargainuserDetail'
import businessCard from './zh-cn/businessCard'
import Capital from './zh-cn/Capital'
import chargeOrderList from './zh-cn/chargeOrderList'
import checkstand from './zh-cn/checkstand'
import codelogin from './zh-cn/codelogin'
import commentCommodity from './zh-cn/commentCommodity'
import customer from './zh-cn/customer'
import DailyGodVoucher from './zh-cn/DailyGodVoucher'
import device from './zh-cn/device'
import feedback from './zh-cn/feedback'
import find from './zh-cn/find'
import grouponinfo from './zh-cn/grouponinfo'
import grouponuser from './zh-cn/grouponuser'
import homepage from './zh-cn/homepage'
import indexWords from './zh-cn/index'
import integralConfig from './zh-cn/integralConfig'
import login from './zh-cn/login'
import loginRegister from './zh-cn/loginRegister'
import occupyOrderList from './zh-cn/occupyOrderList'
import orderList from './zh-cn/orderList'
import pricavy from './zh-cn/pricavy'
import print from './zh-cn/print'
import publicWords from './zh-cn/public'
import publishTheme from './zh-cn/publishTheme'
import reservation from './zh-cn/reservation'
import richText from './zh-cn/richText'
import seckillhall from './zh-cn/seckillhall'
import seckillInfo from './zh-cn/seckillInfo'
import selectSeckillGoods from './zh-cn/selectSeckillGoods'
import sendGoods from './zh-cn/sendGoods'
import shifu from './zh-cn/shifu'
import shopSet from './zh-cn/shopSet'
import shopTools from './zh-cn/shopTools'
import shuDataBoardju from './zh-cn/shuDataBoardju'
import siteDetail from './zh-cn/siteDetail'
import siteList from './zh-cn/siteList'
import SKUseting from './zh-cn/SKUseting'
import staffClasses from './zh-cn/staffClasses'
import themeActivity from './zh-cn/themeActivity'
import themeDetail from './zh-cn/themeDetail'
import upgrade from './zh-cn/upgrade'
import user from './zh-cn/user'
import userAccount from './zh-cn/userAccount'
import userInfo from './zh-cn/userInfo'
import userSetting from './zh-cn/userSetting'
import verification from './zh-cn/verification'
import waimaiSetting from './zh-cn/waimaiSetting'

/** By group, as they stand in the files: to join them into one record would take the start longer than all other modules. */
export const messages = {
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
} satisfies Record<string, Record<string, string>>

type Groups = typeof messages

export type Messages = { [Group in keyof Groups]: Record<keyof Groups[Group], string> }

/** A catalogue key: the group, a point and the item. */
export type MessageKey = { [Group in keyof Groups]: keyof Groups[Group] }[keyof Groups]
