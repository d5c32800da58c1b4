/*
 * Builds a fixed directory of banks and their branches once, when the module loads, and serves
 * both lists page by page.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { sampleIdGenerator } from '../../framework/values.ts'

/**
 * The names are split at spaces, so the space at the end of each joined piece keeps two banks from
 * merging into one name.
 */
const names =
  '中国工商银行 中国农业银行 中国建设银行 招商银行 中国银行 交通银行 中国邮政储蓄银行 中信银行 中国光大银行 ' +
  '华夏银行 中国民生银行 广发银行 平安银行 兴业银行 浦发银行 浙商银行 渤海银行 恒丰银行 江苏银行 南京银行 ' +
  '苏州银行 宁波银行 上海银行 江苏苏州农村商业银行'
const places = '苏州吴中支行 苏州工业园区支行 苏州观前支行 苏州高新区支行 苏州相城支行 昆山支行 常熟支行'

const id = sampleIdGenerator('masterbank')
export const bankList = names.split(' ').map((bankName) => ({ id: id(), bankName }))

/**
 * Each bank gets a branch at each place: 24 banks and 7 places give 168 branches. `hfBankCode`
 * holds the id of the bank in `bankList`.
 */
export const branches = bankList.flatMap((bank) =>
  places.split(' ').map((place) => ({ bankName: bank.bankName + place, hfBankCode: bank.id })),
)

/** Endpoints of the payment service's directory of banks and branches. */
export const bankEndpoints: EndpointGroup = (api) => {
  api.get('/payapi/upi/masterBank/page', ({ query }) => paginate(bankList, query))
  api.get('/payapi/upi/bankInfo/page', ({ query }) => paginate(branches, query))
}
