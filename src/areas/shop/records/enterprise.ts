/*
 * Turns a company record into labelled values under three headings. Where a record can use either
 * of two field names, the first one that isn't empty wins, so an empty text falls through to the
 * alternative just as a missing field does. Pictures become lists of photos, the rest plain
 * values.
 */
import { taxpayers } from '@/areas/onboarding/records/company'
import { is } from '@/common/codes'
import type { Enterprise } from '../api/shopInfo'

export interface Photo {
  link: string
  caption?: string
}

/**
 * A photo list can be empty, whereas a missing text or number stays undefined or null.
 */
type Fact = string | number | null | undefined | readonly Photo[]

/**
 * Returns a list instead of a single photo, so that both sides of the identity card can be spread
 * into one list. With only the back stored, that list has one entry.
 */
const toPhotos = (link: string | null | undefined, caption?: string) => (link ? [{ link, caption }] : [])

/**
 * Returns the details of a company, grouped by heading. Some companies have different field names, e.g. `creditCode` instead of
 * `licenseNo`.
 */
export const enterpriseFacts = (company: Enterprise): Record<string, Record<string, Fact>> => ({
  基础信息: {
    企业名称: company.name,
    纳税主体: taxpayers.find(({ value }) => is(company.taxpayer, value))?.label,
    信用代码: company.licenseNo || company.creditCode,
    营业执照: toPhotos(company.license),
    执照有效期: company.licenseBeginDate && `${company.licenseBeginDate}~${company.licenseEndDate ?? ''}`,
  },
  法人信息: {
    法人姓名: company.legalPerson,
    法人身份证: company.legalPersonCardNo,
    身份证: [
      ...toPhotos(company.legalPersonCardFront, '正面照'),
      ...toPhotos(company.legalPersonCardBack, '反面照'),
    ],
  },
  其他信息: {
    所在地区: company.areaInfo || [company.province, company.city, company.area].join(''),
    定位信息: company.situation || company.$local,
    详细地址: company.address,
    行业归属: company.companyIndustry,
    企业简介: company.businessIntroduction || company.introduction,
    年交易额: company.transactionAmount,
    厂房面积: company.factoryArea,
    员工数量: company.employeeCount,
    资质介绍: toPhotos(company.qualification),
  },
})
