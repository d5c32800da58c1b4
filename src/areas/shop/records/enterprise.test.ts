/*
 * Checks single fields of the company details, above all the fallbacks between alternative field
 * names.
 */
import { expect, test } from 'vitest'
import { enterpriseFacts } from './enterprise'

/**
 * Flattens the groups into one object, so that a row needs only the label. This relies on labels
 * being unique across the groups.
 */
const facts = (company: object) =>
  Object.assign({}, ...Object.values(enterpriseFacts({ id: '1', ...company }))) as Record<string, unknown>

// An end date without a start date shows no validity period at all.
test.each([
  ['信用代码', { creditCode: '91B' }, '91B'],
  ['信用代码', { licenseNo: '91A', creditCode: '91B' }, '91A'],
  ['企业简介', { businessIntroduction: null, introduction: '社区超市' }, '社区超市'],
  ['所在地区', { province: '江苏省', city: '苏州市', area: null }, '江苏省苏州市'],
  ['定位信息', { situation: '', $local: '城南商业广场' }, '城南商业广场'],
  ['执照有效期', { licenseBeginDate: '2019-05-20', licenseEndDate: null }, '2019-05-20~'],
  ['执照有效期', { licenseEndDate: '2039-05-19' }, undefined],
  ['身份证', { legalPersonCardBack: '/b.png' }, [{ link: '/b.png', caption: '反面照' }]],
  ['营业执照', { license: '' }, []],
])('shows the field "%s" of a company with the data %o', (name, company, shown) =>
  expect(facts(company)[name]).toEqual(shown),
)
