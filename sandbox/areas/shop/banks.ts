import type { Part } from '../../app.ts'
import { paged } from '../../frame/rows.ts'
import { idsOf } from '../../frame/values.ts'

const id = idsOf('masterbank')
export const bankList = ['中国工商银行', '中国农业银行', '中国建设银行', '招商银行'].map((bankName) => ({
  id: id(),
  bankName,
}))

const branches = bankList.flatMap((bank) =>
  ['苏州吴中支行', '苏州工业园区支行', '昆山支行'].map((place) => ({
    bankName: bank.bankName + place,
    hfBankCode: bank.id,
  })),
)

/** The payment service's directory. */
export const banks: Part = (api) => {
  api.get('/payapi/upi/masterBank/page', ({ query }) => paged(bankList, query))
  api.get('/payapi/upi/bankInfo/page', ({ query }) => paged(branches, query))
}
