/*
 * Checks which error texts the bank card and real name validators give for empty, blank, malformed
 * and valid fields.
 */
import { expect, test } from 'vitest'
import { validateBankCard, validateRealName } from './bankAccount'

const account = { belongBank: '招商银行', cardNum: '6214830100001234', openAccountPlace: '苏州分行' }
/**
 * A field that passes holds a falsy value and is dropped, so the remaining texts follow the order
 * in which the validator lists its fields.
 */
const reasons = (missing: object) => Object.values(missing).filter(Boolean)

test.each([
  [{}, '沈国强', []],
  [{ belongBank: '', cardNum: '' }, '沈国强', ['请输入银行名称', '请输入银行卡号']],
  [{ belongBank: ' ', openAccountPlace: '  ' }, '沈国强', ['银行名称不能为空', '开户支行不能为空']],
  [
    { cardNum: '62148', openAccountPlace: '' },
    '',
    ['银行卡号应为12至19位数字', '请先进行实名认证', '请输入银行卡开户支行'],
  ],
  [{}, ' ', ['姓名不能为空,请进行实名认证']],
])('validates a bank account with %j and the holder "%s": errors %j', (fields, holder, missing) =>
  expect(reasons(validateBankCard({ ...account, ...fields }, holder))).toEqual(missing),
)

// The first two numbers differ only in their final check digit, so the second fails on the
// checksum alone.
test.each([
  ['320501198001010011', '沈国强', []],
  ['320501198001010012', '沈国强', ['身份证号码不正确']],
  ['', '', ['请填写身份证号码', '请填写真实姓名']],
  ['3205011980010100', ' ', ['身份证号码不正确', '真实姓名不能为空']],
])('validates the identity number "%s" and the name "%s": errors %j', (idCard, realName, missing) =>
  expect(reasons(validateRealName({ idCard, realName }))).toEqual(missing),
)
