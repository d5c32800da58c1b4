/*
 * Validates the bank card and real name forms, giving each field an error text, or a falsy value
 * if it passes. Both validators share one helper, so that an empty field and one with only spaces
 * get different messages.
 */
import type { FieldErrors } from '@/common/fieldErrors'
import { isBankCardNumber, hasValidIdentityChecksum } from '@/common/texts'
import type { BankCard, RealNameRecord } from '../api/wallet'

/**
 * An empty text gives emptyError. A text such as ' ' is truthy but trims to nothing, so it gives
 * blankError, and other text gives false.
 */
const requiredTextError = (text: string, emptyError: string, blankError: string) =>
  text ? !text.trim() && blankError : emptyError

/**
 * Returns the errors of a bank card. `holderName` is the verified real name, `holderError` the reason why the name couldn't be
 * loaded.
 */
export const validateBankCard = (
  { belongBank, cardNum, openAccountPlace }: Omit<BankCard, 'userId'>,
  holderName = '',
  holderError = '',
): FieldErrors => ({
  belongBank: requiredTextError(belongBank, '请输入银行名称', '银行名称不能为空'),
  cardNum: cardNum ? !isBankCardNumber(cardNum) && '银行卡号应为12至19位数字' : '请输入银行卡号',
  openAccountUser: requiredTextError(
    holderName,
    holderError || '请先进行实名认证',
    '姓名不能为空,请进行实名认证',
  ),
  openAccountPlace: requiredTextError(openAccountPlace, '请输入银行卡开户支行', '开户支行不能为空'),
})

export const validateRealName = ({ idCard, realName }: RealNameRecord): FieldErrors => ({
  idCard: idCard ? !hasValidIdentityChecksum(idCard) && '身份证号码不正确' : '请填写身份证号码',
  realName: requiredTextError(realName, '请填写真实姓名', '真实姓名不能为空'),
})
