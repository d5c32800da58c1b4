import type { FieldErrors } from '@/common/fieldErrors'
import { config } from '@/config'
import { newBusinessLocation } from './businessLocation'
import { validateRequired } from './validateRequired'

export const taxpayers = [
  { value: 1, label: '一般纳税人' },
  { value: 2, label: '小规模纳税人' },
]

/** Creates an empty application of a company. Pictures are stored as addresses. */
export const newCompany = () => ({
  tenantId: config.tenant_id,
  logo: '',
  name: '',
  taxpayer: 1,
  creditCode: '',
  license: '',
  /** 1: unlimited, 2: until the end date. `legalCertValidityType` uses the same codes. */
  licenseValidityType: 1,
  licenseBeginDate: '',
  licenseEndDate: '',
  legalPerson: '',
  legalPersonCardNo: '',
  legalCertValidityType: 1,
  legalCertBeginDate: '',
  legalCertEndDate: '',
  legalPersonCardFront: '',
  legalPersonCardBack: '',
  ...newBusinessLocation(),
  introduction: '',
  transactionAmount: '',
  factoryArea: '',
  employeeCount: '',
  photos: '',
  qualification: '',
  openTime: '',
  endTime: '',
  enable: '1',
})

export type Company = ReturnType<typeof newCompany>

/** Returns the errors of the form for company data. The short and the full version of the form have the same required fields. */
export const validateCompany = (company: Company): FieldErrors =>
  validateRequired(company, {
    license: '请上传营业执照',
    name: '请输入企业名称',
    creditCode: '请输入企业信用代码',
    legalPerson: '请输入法人姓名',
    legalPersonCardNo: '请输入法人身份证号',
  })

/** Converts a company to the format of the request. Empty `photos` and `qualification` are left out. */
export const toCompanyPayload = ({ photos, qualification, ...company }: Company) => ({
  ...company,
  ...(photos && { photos }),
  ...(qualification && { qualification }),
})
