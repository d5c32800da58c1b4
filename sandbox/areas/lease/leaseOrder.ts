import type { Row } from '../../framework/createTable.ts'
import { roundMoney } from '../../framework/values.ts'
import type { Customer } from '../customers/customers.samples.ts'
import type { LeaseGoods, LeasePackage } from './leaseGoods.samples.ts'

export const leaseStatuses = {
  unpaid: 11,
  paid: 20,
  shipped: 30,
  returning: 31,
  leased: 40,
  returned: 50,
  onWayBack: 60,
  completed: 70,
  depositBack: 80,
  renewed: 90,
  cancelled: 10,
}

/** A customer's request to return leased goods, with the shop's decision. */
interface LeaseReturn {
  id: string
  reason: string
  /** -1: refused by the shop, 0: pending, 20: approved. */
  status: number
  cash_real: string
  deposit_real: string
  memo: string
}

/** Returns the packages that customers can order. Packages without a price are only offered for vehicles (cost type 1). */
export const offeredPackages = ({ specs, cost_type }: LeaseGoods): LeasePackage[] =>
  specs.filter(({ if_show, period_fee }) => if_show && (Number(period_fee) > 0 || Number(cost_type) === 1))

/** Returns the deposit. Returns 0 if no deposit is required, even if `cash` still contains an old amount. */
export const requiredDeposit = ({ cash, cash_need }: LeaseGoods): number =>
  Number(cash_need) === 1 ? Number(cash) || 0 : 0

/** Creates a lease order. The order contains a copy of the name and prices, so later changes to the goods don't affect it. */
export const createLeaseOrder = (
  goods: LeaseGoods,
  { sku, period_num, period_fee }: LeasePackage,
  { id: user_id, nickName, phone, province, city, area }: Customer,
  { quantity = 1, is_worker = 0 } = {},
) => {
  const rent = roundMoney(Number(period_fee) * quantity)
  const deposit = requiredDeposit(goods)
  const { id: goods_id, shop_id, goods_name, rent_type, spu } = goods
  return {
    ...{ shop_id, user_id, is_worker, status: leaseStatuses.unpaid },
    goods: {
      ...{ goods_id, goods_name, rent_type, sku, spu, quantity, period_fee, price_total: rent },
      default_image: goods.images[0] ?? '',
    },
    address: {
      addr_id: '1',
      consignee: nickName,
      phone_tel: phone,
      province_name: province,
      city_name: city,
      county_name: area,
      address: '吴中东路258号云锦花园12幢1单元1802室',
    },
    rent,
    cash_total: deposit,
    order_amount: roundMoney(rent + deposit),
    /**
     * Length of the lease in hours. `period_num` contains hours in predefined packages (rent type 4) and days in packages defined
     * by the shop.
     */
    hours: Number(period_num) * quantity * (rent_type === 4 ? 1 : 24),
    payTime: '',
    renew_count: 0,
    use: { device_sn: '', start_time: '', end_time: '' },
    /** Shipping details that the shop entered. Null until the goods are shipped. */
    shipment: null as object | null,
    returns: [] as LeaseReturn[],
  }
}

export type LeaseOrder = Row & ReturnType<typeof createLeaseOrder>

const { shipped, returning, leased, onWayBack, renewed } = leaseStatuses
const statusesWithCustomer = [shipped, returning, leased, onWayBack, renewed]

/** Returns the serial numbers of all devices that customers currently have. */
export const devicesWithCustomers = (orders: readonly LeaseOrder[]): Set<string> =>
  new Set(
    orders
      .filter(({ status }) => statusesWithCustomer.includes(status))
      .flatMap(({ use }) => use.device_sn.split(',')),
  )
