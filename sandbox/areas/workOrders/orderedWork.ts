import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import type { Query } from '../../frame/rows.ts'
import { timeText } from '../../frame/values.ts'
import type { Store } from '../../store.ts'
import { type WorkOrder, refund } from './workOrders.samples.ts'

/** What a record of another service says about the work that it needs. */
type Work = Pick<
  WorkOrder,
  'order_type_name' | 'project_name' | 'consignee' | 'tel_num' | 'address_detail' | 'goods'
>

/** By the service that asks. */
const sources: Record<string, (store: Store, id: unknown) => Work> = {
  RENT({ leaseOrders }, id) {
    const { goods, address } = leaseOrders.get(id)
    const { province_name, city_name, county_name } = address
    const piece = { payment_price: 0, sales_price: 0, quantity: 1, remark: '', from_id: '' }
    return {
      order_type_name: '安装服务',
      project_name: `安装${goods.goods_name}`,
      consignee: address.consignee,
      tel_num: address.phone_tel,
      address_detail: province_name + city_name + county_name + address.address,
      goods: [{ ...piece, goods_name: `安装${goods.goods_name}`, pic_url: goods.default_image }],
    }
  },
}

/** Work that a shop orders for a customer: whom it has chosen finds it in his list, and confirms it. */
export const orderedWork: Part = (api, store) => {
  const { workers, workOrders } = store
  const ordered = new Set<string>()

  api.script<Query>('OrderMatching.order_PayOrder', ({ fields }) => {
    const { app_type = '', fault_apply_id, user_id = '', worker_id } = fields
    const work = (sources[app_type] ?? refuse(`${app_type} 不存在`))(store, fault_apply_id)
    const worker = workers.get(worker_id)
    const source = `${app_type} ${fault_apply_id}`
    if (ordered.has(source)) refuse('该订单已经安排了师傅')
    ordered.add(source)

    const now = timeText()
    const order: Omit<WorkOrder, 'id' | 'createTime'> = {
      ...work,
      ...{ order_no: now.replace(/\D/g, '') + (1000 + ordered.size), user_id, worker_id: worker.id },
      ...{ service_type: 2, operation_type: 1, status: 32, is_sales: refund.none, offersEnd: 0 },
      ...{ hasScheme: false, pg_quotation: 0, payment_price: 0, lat: 31.2659, lng: 120.6384 },
      ...{
        appointment_date: timeText(Date.now() + 86_400_000).slice(0, 10),
        appointment_time: '09:00-11:00',
      },
      ...{ user_message: '', worker_dynamic_address: '', user_review_status: 0, user_comment: null },
      ...{ device_sn: '', record_device_sn: 1, dynamics: [], topUps: [], schemes: [], acceptance: null },
    }
    workOrders.add(order)
  })
}
