import type { BusinessLocation } from '../../../src/areas/onboarding/records/businessLocation.ts'
import type { CompanyShopApplication } from '../../../src/areas/onboarding/records/companyShopApplication.ts'
import type { PersonalShopApplication } from '../../../src/areas/onboarding/records/personalShopApplication.ts'
import type { EndpointGroup } from '../../api.ts'
import type { Fields } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { initialShiftPlans } from '../appointments/plans.samples.ts'
import { newUserFields } from '../shared/session.ts'

interface Shopkeeper {
  username: string
  password: string
  phone: string
  nickName: string
}

/** Initial fields of a new shop. */
interface OpenedShop extends Fields {
  name: string
  imgUrl: string
}

/** Maps the settlement intervals of applications (codes 1 to 7, in this order) to the codes in shop records. */
const intervals = [1, 2, 7, 3, 4, 5, 6]

const locationFields = ({
  province,
  city,
  area,
  address,
  longitude,
  latitude,
}: Partial<BusinessLocation>) => ({
  province,
  city,
  area,
  address,
  longitude,
  latitude,
})

/**
 * Endpoints for shop applications, which are sent before the applicant has an account. The approval creates the shop and the
 * owner's account.
 */
export const shopApplicationEndpoints: EndpointGroup = (api, store) => {
  const { categories, customers, enterprises, office, settings, shiftPlans, shops, users } = store

  function checkShopkeeper({ username, phone }: Shopkeeper) {
    if (users.rows.some((user) => user.username === username)) refuse('登录账号已存在')
    if (users.rows.some((user) => user.phone === phone)) refuse('该手机号码已有账号')
  }

  function fileForReview(kind: string, keeper: Shopkeeper, shop: OpenedShop) {
    if (!shop.name || !keeper.password) refuse('请填写完整的开店资料')
    checkShopkeeper(keeper)
    if (office.hasFiled(kind, keeper.phone)) refuse('已经提交过申请，请等待审核')
    const admit = () => {
      // Another account may have taken the username or phone number since the application was sent, so both are checked again.
      checkShopkeeper(keeper)
      const { tenant_id: tenantId } = settings
      const opened = {
        tenantId,
        url: shop.imgUrl,
        shopIndustry: '1',
        pointsWarn: 0,
        isWarn: '0',
        enable: '1',
      }
      const { id: shopId } = shops.add({ ...opened, ...shop })
      for (const plan of initialShiftPlans(shopId)) shiftPlans.add(plan)
      const { id: userId = null } = customers.rows.find(({ phone }) => phone === keeper.phone) ?? {}
      users.add({
        ...newUserFields({ username: keeper.username, type: '2', shopId, tenantId }),
        ...keeper,
        userId,
      })
    }
    office.file({ kind, name: shop.name, phone: keeper.phone, admit })
  }

  /**
   * Returns the top-level goods categories for a shop application. Only signed-in users can load them. The app shows no
   * categories to other applicants.
   */
  api.get('/mall/goodscategory/tree/open', ({ query }) =>
    query.tenantId === settings.tenant_id ? categories.rows.filter(({ parentId }) => !Number(parentId)) : [],
  )

  api.open.post('/mall/enterprise', ({ body }) =>
    body.name && body.license ? enterprises.add(body) : refuse('请填写完整的企业资料'),
  )

  api.open.post<CompanyShopApplication>('/mall/shopapply', ({ body }) => {
    const company = enterprises.rows.find(({ id }) => id === body.enterpriseId)
    const keeper = {
      username: body.userUsername,
      password: body.userPassword,
      phone: body.userPhone,
      nickName: body.checkAccountMan,
    }
    const { imgUrl, name, detail, mainCategory, checkAccountMan, settlementBank } = body
    fileForReview('企业店铺', keeper, {
      ...locationFields((company ?? {}) as Partial<BusinessLocation>),
      ...{ imgUrl, name, detail, mainCategory, checkAccountMan, settlementBank },
      enterpriseId: company?.id ?? null,
      type: body.taxpayer,
      phone: body.userPhone,
      levelId: body.levelId || null,
      majorId: mainCategory[0] ?? null,
      settlementInterval: intervals[Number(body.settlementInterval) - 1],
      settlementWay: body.settlementWay || undefined,
      bankCardType: String(body.legalCertValidityType ?? 1),
      branchName: body.settlementBranchBank,
      settlementAccountMan: body.settlementAccountMan,
      settlementAccount: body.settlementAccount,
      checkAccountPhone: body.phone,
    })
  })

  api.open.post<PersonalShopApplication>('/mall/shopinfo/inside/addShop', ({ body }) => {
    const { imgUrl, name, phone, password, realName } = body
    const keeper = { username: phone, password, phone, nickName: realName }
    const shop = { ...locationFields(body), imgUrl, name, phone, type: 2, enterpriseId: null }
    fileForReview('个人店铺', keeper, shop)
  })
}
