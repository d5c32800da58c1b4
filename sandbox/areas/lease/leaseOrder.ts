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

/** What a customer says who wants to give something back, and what the shop answers. */
interface LeaseReturn {
  id: string
  reason: string
  /** 0 waits for the shop, which then agrees (20) or refuses (-1). */
  status: number
  cash_real: string
  deposit_real: string
  memo: string
}

/** What a customer can choose from. Only vehicles, whose cost type is 1, have no rents of their own. */
export const offeredPackages = ({ specs, cost_type }: LeaseGoods): LeasePackage[] =>
  specs.filter(({ if_show, period_fee }) => if_show && (Number(period_fee) > 0 || Number(cost_type) === 1))

/** An amount that was typed before stays with goods that ask for none. */
export const requiredDeposit = ({ cash, cash_need }: LeaseGoods): number =>
  Number(cash_need) === 1 ? Number(cash) || 0 : 0

/** What is ordered stands in the order as it was offered then. */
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
    /** A fixed package counts hours, one of the shop's own days. */
    hours: Number(period_num) * quantity * (rent_type === 4 ? 1 : 24),
    payTime: '',
    renew_count: 0,
    use: { device_sn: '', start_time: '', end_time: '' },
    /** As the shop has sent it. */
    shipment: null as object | null,
    returns: [] as LeaseReturn[],
  }
}

export type LeaseOrder = Row & ReturnType<typeof createLeaseOrder>

const { shipped, returning, leased, onWayBack, renewed } = leaseStatuses
const statusesWithCustomer = [shipped, returning, leased, onWayBack, renewed]

/** The numbers of the devices that customers have. */
export const devicesWithCustomers = (orders: readonly LeaseOrder[]): Set<string> =>
  new Set(
    orders
      .filter(({ status }) => statusesWithCustomer.includes(status))
      .flatMap(({ use }) => use.device_sn.split(',')),
  )
