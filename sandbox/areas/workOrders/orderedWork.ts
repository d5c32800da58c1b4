import type { EndpointGroup } from '../../api.ts'
import type { Query } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { samplePicturePath, timeText } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { type WorkOrder, refund } from './workOrders.samples.ts'

/** Fields of a new work order that are copied from another record, e.g. from a fault report. */
type WorkRequest = Pick<
  WorkOrder,
  'order_type_name' | 'project_name' | 'consignee' | 'tel_num' | 'address_detail'
> &
  Partial<WorkOrder>

const emptyService = {
  payment_price: '' as const,
  sales_price: '' as const,
  quantity: 1,
  remark: '',
  from_id: '',
}

/**
 * Functions that create the fields of a work order, by the request's `app_type`. RENT: installation of rented goods, MA: repair
 * after a fault report.
 */
const workFromRequest: Record<string, (store: Store, fields: Query) => WorkRequest> = {
  /** Returns the order for installing rented goods. The shop has already selected the worker. */
  RENT({ leaseOrders, workers }, { fault_apply_id, worker_id }) {
    const { goods, address } = leaseOrders.get(fault_apply_id)
    const { province_name, city_name, county_name } = address
    return {
      order_type_name: '安装服务',
      project_name: `安装${goods.goods_name}`,
      consignee: address.consignee,
      tel_num: address.phone_tel,
      address_detail: province_name + city_name + county_name + address.address,
      goods: [{ ...emptyService, goods_name: `安装${goods.goods_name}`, pic_url: goods.default_image }],
      worker_id: workers.get(worker_id).id,
      status: 32,
    }
  },
  /** Returns the order for repairing a broken device. Any worker can accept this order. */
  MA(store, { fault_apply_id, appointment_date, appointment_time, tel_num }) {
    const report = store.faultReports.get(fault_apply_id)
    if (report.status !== 1) refuse('报修单未审核通过')
    if (!appointment_date || !appointment_time) refuse('请选择上门时间')
    const { nickName = '', phone = '' } = store.customers.rows.find(({ id }) => id === report.user_id) ?? {}
    const { device_name, device_sn } = report.device_info
    return {
      ...{
        order_type_name: '维修服务',
        project_name: `维修${device_name}`,
        appointment_date,
        appointment_time,
      },
      ...{ consignee: nickName, tel_num: tel_num || phone, address_detail: report.address, device_sn },
      user_message: report.content,
      goods: [
        { ...emptyService, goods_name: `维修${device_name}`, pic_url: samplePicturePath('shop-charging') },
      ],
    }
  },
}

/** Endpoint with which a shop creates a work order for a customer. */
export const workOrderCreationEndpoints: EndpointGroup = (api, store) => {
  const orderIdBySource = new Map<string, string>()

  api.script<Query>('OrderMatching.order_PayOrder', ({ fields }) => {
    const { app_type = '', fault_apply_id = '', user_id = '' } = fields
    const source = `${app_type} ${fault_apply_id}`
    const earlier = store.workOrders.rows.find(({ id }) => id === orderIdBySource.get(source))
    if (earlier && earlier.status !== 12) refuse('该订单已经安排了师傅')
    const work = (workFromRequest[app_type] ?? refuse(`${app_type} 不存在`))(store, fields)
    const now = timeText()
    const order: Omit<WorkOrder, 'id' | 'createTime'> = {
      ...{
        order_no: now.replace(/\D/g, '') + (1000 + store.workOrders.rows.length),
        user_id,
        worker_id: '',
        goods: [],
      },
      ...{ service_type: 2, operation_type: 1, status: 31, is_sales: refund.none, offersEnd: 0 },
      ...{ hasScheme: false, pg_quotation: 0, payment_price: 0, lat: 31.2659, lng: 120.6384 },
      ...{
        appointment_date: timeText(Date.now() + 86_400_000).slice(0, 10),
        appointment_time: '09:00-11:00',
      },
      ...{ user_message: '', worker_dynamic_address: '', user_review_status: 0, user_comment: null },
      ...{ device_sn: '', record_device_sn: 1, dynamics: [], topUps: [], schemes: [], acceptance: null },
      ...work,
    }
    const { id } = store.workOrders.add(order)
    orderIdBySource.set(source, id)
    if (app_type === 'MA') store.faultReports.change({ id: fault_apply_id, order_id: id })
  })
}
