import { isCardNumber, isPayeeNumber } from '@/common/texts'
import type { BankCard, RealNameRecord } from '../api/wallet'

const blank = (text: string, emptyError: string, blankError: string) =>
  text ? !text.trim() && blankError : emptyError

/** `holderName` is the name that passed the real-name check; `holderError` says why it could not be read. */
export const missingInAccount = (
  { belongBank, cardNum, openAccountPlace }: Omit<BankCard, 'userId'>,
  holderName = '',
  holderError = '',
) => ({
  belongBank: blank(belongBank, '请输入银行名称', '银行名称不能为空'),
  cardNum: cardNum ? !isCardNumber(cardNum) && '银行卡号应为12至19位数字' : '请输入银行卡号',
  openAccountUser: blank(holderName, holderError || '请先进行实名认证', '姓名不能为空,请进行实名认证'),
  openAccountPlace: blank(openAccountPlace, '请输入银行卡开户支行', '开户支行不能为空'),
})

export const missingInName = ({ idCard, realName }: RealNameRecord) => ({
  idCard: idCard ? !isPayeeNumber(idCard) && '身份证号码不正确' : '请填写身份证号码',
  realName: blank(realName, '请填写真实姓名', '真实姓名不能为空'),
})
