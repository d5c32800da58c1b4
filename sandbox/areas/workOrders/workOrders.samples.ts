import {
  timeDaysAgo,
  sampleIdGenerator,
  pickCyclic,
  samplePicturePath,
  pseudoRandom,
  timeText,
} from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import type { Worker } from './workers.samples.ts'
import { workOrderServices } from './workOrderServices.samples.ts'

export const stages = {
  11: '新工单',
  /** Refused by the shop. */
  12: '已拒绝',
  31: '待接单',
  32: '待确认',
  33: '待提交方案',
  34: '方案审核中',
  35: '待报价',
  36: '报价中',
  51: '待服务',
  52: '服务中',
  71: '待验收',
  72: '已验收',
  73: '已完成',
}

export type Stage = keyof typeof stages

/** Codes for the refund status of a work order. */
export const refund = { none: 0, asked: 1, done: 2, refused: 3 }

interface Supply {
  name?: string
  brand?: string
  model?: string
  quantity?: number | string
  imgList?: string[]
}

/** A worker's report about an order. `type` 1: start of the work, 2: progress, 3: completion. */
export interface WorkReport {
  type: 1 | 2 | 3
  add_time: string
  address: string
  img_url: string
  video_url: string
  goods_list: Supply[]
  comment: string
  describe: string
  memo: string
  audio_url: string
  audio_duration: number
  acceptance_image: string[]
}

/** Additional payment that the worker requests from the customer. */
export interface TopUp {
  id: string
  /** Price of the labour, without the parts. */
  work_amount: string
  /** Parts as JSON text, exactly as the app sent them. */
  goods_list: string
  describe: string
  img_url: string
  status: 0 | 1 | -1
  remark: string
}

/** A worker's proposal with a price. The customer has to accept the proposal before the work starts. */
export interface Scheme {
  id: string
  order_id: string
  status: 0 | 1 | -1
  comment: string
  amount: number | string
  word_url: string
  title: string
  worker_id: string
  worker_name: string
  remarks: string
}

const kinds = [
  { order_type_name: '维修服务', service_type: 2, operation_type: 1 },
  { order_type_name: '安装服务', service_type: 2, operation_type: 1 },
  { order_type_name: '维修服务', service_type: 1, operation_type: 1 },
  { order_type_name: '在线咨询', service_type: 0, operation_type: 2 },
]

const places: [address: string, lat: number, lng: number][] = [
  ['江苏省苏州市吴中区吴中东路258号云锦花园12幢1单元1802室', 31.2659, 120.6384],
  ['江苏省苏州市姑苏区十梓街48号', 31.3039, 120.6418],
  ['江苏省苏州市工业园区星湖街328号创意产业园3栋501', 31.2978, 120.7291],
]

const messages = ['到了请先打电话，谢谢！', '', '家里有小孩午睡，请轻一点敲门。', '']
const slots = ['09:00-11:00', '13:00-15:00', '15:00-17:00']

/** Stage codes of the sample orders, newest order first. */
const statuses: Stage[] = [
  ...([31, 35, 32, 51, 52, 33, 71, 31, 52, 34, 51, 31, 36, 71, 52, 32] as const),
  ...([31, 51, 31, 73, 31, 73, 72, 31, 73, 73, 73, 73, 73, 73, 73, 73, 73, 73] as const),
]

const needsNoWorker = (status: Stage) => [11, 31, 35, 36].includes(status)

/** Generates the ids of the two sample forms that customers have filled in. */
const formId = sampleIdGenerator('remarkgroupuserecord')
const forms = [formId(), formId()]

export function sampleWorkOrders({ customers }: Store, workers: Worker[]) {
  const id = sampleIdGenerator('workorder')
  const topUpId = sampleIdGenerator('worksup')
  const schemeId = sampleIdGenerator('workprogramme')

  return statuses.map((status, n) => {
    const goods = pickCyclic(workOrderServices, n)
    // Online consultations (kind 3) aren't chosen at random, but only for order 14, which is already in service.
    const kind = pickCyclic(kinds, n === 14 ? 3 : pseudoRandom(n, 3))
    const buyer = pickCyclic(customers.rows, 3 * n)
    // Most orders belong to the first worker, so that this worker's lists have more than one page.
    const worker = needsNoWorker(status) ? undefined : pickCyclic(workers, n % 5 === 1 ? n : 0)
    const [address_detail, lat, lng] = pickCyclic(places, n)
    const createTime = timeDaysAgo(Math.floor(n / 4), ((n * 7) % 23) / 23)
    const orderId = id()
    const quantity = n % 6 === 5 ? 2 : 1
    /** Price of the service. Empty while workers can still offer a price. */
    const price = [35, 36].includes(status) ? '' : goods.price
    const [kindOfGoods] = goods.goods_name.split('（')
    return {
      id: orderId,
      createTime,
      order_no: createTime.replace(/\D/g, '') + (1000 + pseudoRandom(n, 9000)),
      ...kind,
      status,
      is_sales: n === 10 ? refund.asked : n === 21 ? refund.refused : refund.none,
      /** Time until which workers can offer a price, in epoch milliseconds. 0 if price offers aren't possible. */
      offersEnd: status === 35 ? Date.now() + 5_400_000 : status === 36 ? Date.now() + 1_500_000 : 0,
      hasScheme: status === 33 || status === 34 || n % 9 === 2,
      pg_quotation: status === 33 || n % 2 ? 1 : 0,
      /** Total that the customer has agreed to pay. */
      payment_price: Number(price) * quantity,
      goods: [
        {
          goods_name: goods.goods_name,
          pic_url: goods.images,
          payment_price: price,
          sales_price: price,
          quantity,
          remark: pickCyclic(messages, n + 2),
          from_id: pickCyclic(forms, goods.goods_name.includes('修') ? 0 : 1),
        },
      ],
      project_name: `${buyer.nickName}家${kindOfGoods}`,
      consignee: buyer.nickName,
      tel_num: buyer.phone,
      address_detail,
      lat,
      lng,
      appointment_date:
        timeDaysAgo(Math.floor(n / 4), 0).slice(0, 10) < timeText().slice(0, 10) && status > 51
          ? createTime.slice(0, 10)
          : timeText(Date.now() + (1 + (n % 3)) * 86_400_000).slice(0, 10),
      appointment_time: pickCyclic(slots, n),
      user_message: pickCyclic(messages, n),
      user_id: buyer.id,
      worker_id: worker?.id ?? '',
      worker_dynamic_address: '',
      /** -1: the customer has checked the work and isn't satisfied. */
      user_review_status: n === 8 ? -1 : 0,
      user_comment:
        n === 8
          ? {
              autograph_url: samplePicturePath('voucher'),
              comment: '空调还是滴水，请师傅再来检查一下排水管。',
            }
          : null,
      device_sn: n % 5 === 2 ? String(88260000 + n) : '',
      record_device_sn: kind.operation_type === 2 ? 0 : 1,
      dynamics:
        status >= 52
          ? [
              startReport(createTime, address_detail),
              ...(status >= 71
                ? [
                    progressReport(addMinutes(createTime, 40), address_detail),
                    endReport(addMinutes(createTime, 95), address_detail),
                  ]
                : []),
            ]
          : [],
      topUps: n === 4 ? [sampleTopUp(topUpId())] : [],
      schemes: status === 34 ? [sampleScheme(schemeId(), orderId, worker)] : [],
      acceptance:
        status >= 72
          ? { opinion: 3, autograph_url: samplePicturePath('voucher'), acceptance_image: '' }
          : null,
    }
  })
}

/** Adds minutes to a time. Returns the current time if the result is in the future. */
const addMinutes = (time: string, minutes: number) =>
  timeText(Math.min(Date.parse(time.replace(' ', 'T')) + minutes * 60_000, Date.now()))

const emptyReport: Omit<WorkReport, 'type' | 'add_time' | 'address'> = {
  img_url: '',
  video_url: '',
  goods_list: [],
  comment: '',
  describe: '',
  memo: '',
  audio_url: '',
  audio_duration: 0,
  acceptance_image: [],
}

export const newWorkReport = (reported: Partial<WorkReport> & Pick<WorkReport, 'type'>): WorkReport => ({
  ...emptyReport,
  add_time: timeText(),
  address: '',
  ...reported,
})

const startReport = (add_time: string, address: string) =>
  newWorkReport({
    type: 1,
    add_time,
    address,
    img_url: [samplePicturePath('tools/repair'), samplePicturePath('card')].join(),
    comment: '外机风扇不转，初步判断是启动电容老化。',
  })

const progressReport = (add_time: string, address: string) =>
  newWorkReport({
    type: 2,
    add_time,
    address,
    video_url: ['/sandbox/pictures/lesson.webm?before', '/sandbox/pictures/lesson.webm?after'].join(),
    comment: '电容已更换，正在试机。',
    audio_url: '/sandbox/sounds/progress.mp3',
    audio_duration: 7,
  })

const endReport = (add_time: string, address: string) =>
  newWorkReport({
    type: 3,
    add_time,
    address,
    img_url: samplePicturePath('tools/repair'),
    describe: '更换启动电容并清洗滤网，试机一小时制冷正常。',
    memo: '建议每年换季前清洗一次。',
    goods_list: [{ name: '启动电容', brand: '德力西', model: 'CBB65 35µF', quantity: 1, imgList: [] }],
  })

const sampleTopUp = (id: string): TopUp => ({
  id,
  work_amount: '60',
  goods_list: '[]',
  describe: '外机在阳台外侧，需要加收高空作业费 & 保险。',
  img_url: samplePicturePath('voucher'),
  status: -1,
  remark: '下单时说好不另收费。',
})

const sampleScheme = (id: string, order_id: string, worker: Worker | undefined): Scheme => ({
  id,
  order_id,
  status: 0,
  comment: '先检查管路，再按 3% 的坡度重新安装排水管；材料 & 人工合计如报价。',
  amount: '380',
  word_url: '/sandbox/pages/contract.pdf',
  title: '排水管改造方案.pdf',
  worker_id: worker?.id ?? '',
  worker_name: worker?.name ?? '',
  remarks: '',
})

export type WorkOrder = ReturnType<typeof sampleWorkOrders>[number]
