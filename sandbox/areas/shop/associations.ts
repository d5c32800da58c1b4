/*
 * Takes an agreement between two shops from application through both decisions to its dissolution
 * or deletion. An application is stored with `status` '0'. The shop that was asked answers it
 * through the examine endpoint, and `fileForReview` then hands it to `office`, whose callbacks
 * write the platform's decision into the same row. `status` stays '0' until a refusal makes it '2'
 * or the platform's approval makes it '1', and an active agreement ends as '3'. Other code can ask
 * `areJointShops` whether two shops have an active agreement.
 */
import type { EndpointGroup } from '../../api.ts'
import { paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Association } from './associations.samples.ts'
import { canManageShop } from './canManageShop.ts'
import { findPlatformShop } from './platformShops.ts'

/**
 * The direction doesn't matter: an agreement from A to B matches `isBetween(A, B)` and
 * `isBetween(B, A)`. Both of its ids have to be in the pair, so an agreement between A and C
 * doesn't match.
 */
const isBetween =
  (one: string, other: string) =>
  ({ activeShopId, passiveShopId }: Association) =>
    [activeShopId, passiveShopId].every((shop) => [one, other].includes(shop))

/**
 * Two shops can have several agreements, such as a dissolved one and a newer active one, so one
 * with `status` '1' is enough.
 */
export const areJointShops = ({ associations }: Store, shopId: string, otherShopId: string): boolean =>
  associations.rows.filter(isBetween(shopId, otherShopId)).some(({ status }) => status === '1')

/** Endpoints for joint shops, which accept each other's member cards. */
export const associationEndpoints: EndpointGroup = (api, { associations, office, shops }) => {
  /**
   * Lets the platform review an agreement between two shops. The shop `passiveShopId` has to approve it first, unless the shop
   * belongs to another tenant. Such shops have no users in the local back end.
   */
  function fileForReview({ id, status, shopStatus, activeShopId, passiveShopId }: Association) {
    // A shop of this back end with `shopStatus` 0 still has to answer, so nothing is filed yet.
    // The examine endpoint calls this function again after the answer.
    if (status !== '0' || (!shopStatus && shops.rows.some((shop) => shop.id === passiveShopId))) return
    const name = [activeShopId, passiveShopId]
      .map((shop) => findPlatformShop(shops.rows, shop).name)
      .join(' → ')
    // The change depends on `status` still being '0'. `shopStatus` becomes 1 even if it was 0,
    // because a shop of another tenant can't give its own answer here.
    const decide = (answer: Partial<Association>) => () =>
      void associations.changeIf(id, { status: '0' }, { shopStatus: 1, auditTime: timeText(), ...answer })
    office.file({
      ...{ id, kind: '联营', name, phone: '' },
      admit: decide({ status: '1', platformStatus: 1 }),
      refuse: decide({ status: '2', platformStatus: 2, platformDesc: '资质不符合联营要求' }),
    })
  }
  // The sample agreements don't pass through the endpoints, so those that already wait for the
  // platform are filed here.
  associations.rows.forEach(fileForReview)

  /** Adds the names of both shops to an agreement, and the logo of the shop whose id is in the field `other`. */
  function toAssociationReply(row: Association, other: 'activeShopId' | 'passiveShopId') {
    const [active, passive] = [row.activeShopId, row.passiveShopId].map((id) =>
      findPlatformShop(shops.rows, id),
    )
    const shopLogo = findPlatformShop(shops.rows, row[other]).imgUrl
    return { ...row, activeShopName: active!.name, passiveShopName: passive!.name, shopLogo }
  }

  api.get(
    '/mall/shop/assocication/page',
    ({ query: { shopId: activeShopId, passiveShopId, status, ...page } }) => {
      // A list for the asking shop gets the logo of the asked shop, and any other list gets the
      // logo of the asking shop.
      const rows = associations.rows.map((row) =>
        toAssociationReply(row, activeShopId ? 'passiveShopId' : 'activeShopId'),
      )
      // `descs` comes after `...page`, so an order sent in the query is overwritten.
      return paginate(rows, { ...page, activeShopId, passiveShopId, status, descs: 'create_time' })
    },
  )
  api.get('/mall/shop/assocication/:id{[0-9]+}', ({ params }) =>
    toAssociationReply(associations.get(params.id), 'passiveShopId'),
  )
  // The app sends this request if the details page is opened without an agreement's id. `get('')` refuses the request.
  api.get('/mall/shop/assocication', () => associations.get(''))

  api.post<Pick<Association, 'activeShopId' | 'passiveShopId'>>(
    '/mall/shop/assocication',
    ({ user, body: { activeShopId, passiveShopId } }) => {
      const { id } = shops.get(activeShopId)
      if (!canManageShop(user, { id })) refuse('没有申请联营的权限')
      // The asked shop may belong to another tenant, so it is looked up among the platform's
      // shops. An unknown id is refused in the lookup.
      if (id === findPlatformShop(shops.rows, passiveShopId).id) refuse('不能与本店联营')
      const between = associations.rows.filter(isBetween(id, passiveShopId))
      // Refused ('2') and dissolved ('3') agreements don't block a new application. An open or
      // active one does, whichever shop applied.
      if (between.some(({ status }) => ['0', '1'].includes(status))) refuse('两店已联营或正在审核中')
      const unexamined = { status: '0', shopStatus: 0, platformStatus: 0, platformDesc: '', auditTime: '' }
      fileForReview(associations.add({ activeShopId, passiveShopId, ...unexamined }))
    },
  )

  api.put<{ id: string; status: 1 | 2; platformDesc: string }>(
    '/mall/shop/assocication/examine',
    ({ user, body: { id, status: shopStatus, platformDesc } }) => {
      if (!canManageShop(user, { id: associations.get(id).passiveShopId })) refuse('没有审核联营的权限')
      // An approval leaves `status` at '0' because the platform still has to decide. A refusal by
      // the shop ends the application at once.
      const status = shopStatus === 2 ? '2' : '0'
      const examined = { status, shopStatus, platformDesc, auditTime: timeText() } as const
      // Requiring `shopStatus` 0 as well prevents a second answer while the platform reviews the
      // first one. After a refusal, `fileForReview` returns without filing, because `status` is
      // '2'.
      fileForReview(associations.changeIf(id, { status: '0', shopStatus: 0 }, examined, '该申请已审核'))
    },
  )
  api.put('/mall/shop/assocication/relieve/:id', ({ user, params: { id } }) => {
    const { activeShopId, passiveShopId } = associations.get(id)
    // Either shop may end the agreement without the consent of the other.
    if (![activeShopId, passiveShopId].some((shop) => canManageShop(user, { id: shop })))
      refuse('没有解除联营的权限')
    associations.changeIf(id, { status: '1' }, { status: '3' }, '联营已解除')
  })
  api.delete('/mall/shop/assocication/:id', ({ user, params }) => {
    const { id, status, passiveShopId } = associations.get(params.id)
    if (!canManageShop(user, { id: passiveShopId })) refuse('没有删除联营申请的权限')
    // This covers refusals by the shop and by the platform, since both set `status` '2'.
    if (status !== '2') refuse('只能删除已拒绝的申请')
    associations.remove(id)
  })
}
