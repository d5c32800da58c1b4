import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { type Fields, type Query, paged } from '../../frame/rows.ts'
import { idGenerator, newId, picture, roundMoney } from '../../frame/values.ts'
import { type Scheme, type Stage, type TopUp, type WorkOrder, dynamic, stages } from './workOrders.samples.ts'

const consumableId = idGenerator('goodsconsumables')
/** What workers use up. */
const consumables = [
  ['启动电容 35µF', 28.5, 'tools/repair'],
  ['铜管保温棉（每米）', 12, 'tools/repair'],
  ['R32 制冷剂', 120, 'oil'],
  ['排水软管', 9.9, 'tools/repair'],
  ['咖啡机密封圈', 6, 'cup'],
  ['除垢剂', 19.8, 'oil'],
].map(([name, salePrice, drawing]) => ({
  id: consumableId(),
  name: String(name),
  salePrice: Number(salePrice),
  picture: picture(String(drawing)),
}))

/** Consumables come as JSON text, each as the app was given it; typed parts as a list. */
function partsIn(sent: unknown) {
  const rows = (typeof sent === 'string' ? JSON.parse(sent || '[]') : (sent ?? [])) as Fields[]
  return rows.map(({ name = '', brand = '', model = '', quantity, picture, imgList }) => ({
    name: String(name),
    brand: String(brand),
    model: String(model),
    quantity: Number(quantity ?? 1),
    imgList: (imgList ?? [picture].filter(Boolean)) as string[],
  }))
}

/** All that a customer is asked for on top. */
const sumOf = ({ work_amount, goods_list }: Pick<TopUp, 'work_amount' | 'goods_list'>) =>
  (JSON.parse(goods_list) as Fields[]).reduce(
    (sum, { salePrice, quantity }) => roundMoney(sum + Number(salePrice) * Number(quantity)),
    Number(work_amount),
  )

/** Each step takes an order on from where it stands, and no other. */
export const workOrderSteps: Part = (api, store) => {
  const { customerPhone, faultReports, users, workOrders, workers } = store
  api.get('/mall/goodsconsumables/page', ({ query }) => paged(consumables, query))

  const find = ({ id, order_no }: Query) =>
    workOrders.rows.find((order) => (order_no ? order.order_no === order_no : order.id === id)) ??
    refuse('工单不存在')

  function move(order: WorkOrder, from: Stage | Stage[], fields: Partial<WorkOrder>) {
    if (![from].flat().includes(order.status)) refuse(`工单${stages[order.status]}，不能进行此操作`)
    workOrders.change({ ...fields, id: order.id })
  }

  function report(order: WorkOrder, type: 1 | 2 | 3, sent: Query) {
    const { address = '', img_url = '', video_url = '', comment, remark = '', describe = '' } = sent
    order.dynamics.push(
      dynamic({
        type,
        address,
        img_url,
        video_url,
        goods_list: partsIn(sent.goods_list),
        comment: comment ?? (type === 1 ? remark : ''),
        describe,
        memo: type === 3 ? remark : '',
        audio_url: sent.audio_url ?? '',
        audio_duration: Number(sent.audio_duration ?? 0),
      }),
    )
    if (address) order.worker_dynamic_address = address
  }

  const offerId = (order: WorkOrder, worker: string) => `${order.id}-${worker}`

  /** Nobody's price can be accepted any more. */
  function close(order: WorkOrder, fields: Partial<WorkOrder>) {
    move(order, [31, 35, 36], { ...fields, offersEnd: 0 })
    for (const { id } of workers.rows) customerPhone.withdraw(offerId(order, id))
  }

  const take = (order: WorkOrder, worker_id = '', price?: number) =>
    close(order, {
      status: 32,
      worker_id: workers.get(worker_id).id,
      ...(price !== undefined && {
        payment_price: price,
        goods: [{ ...order.goods[0]!, payment_price: price, sales_price: price }],
      }),
    })

  /** The customer pays for more than he has ordered. */
  const charge = ({ id, payment_price }: WorkOrder, amount: number | string) =>
    workOrders.change({ id, payment_price: roundMoney(payment_price + Number(amount)) })

  const answers: Record<string, (order: WorkOrder, sent: Query) => unknown> = {
    OrderReceiving: (order, { worker_id }) => take(order, worker_id || refuse('您还不是师傅，不能接单')),
    Assign: (order, { worker_id }) => take(order, worker_id || refuse('请选择师傅')),
    CancelWork(order) {
      close(order, { status: 12 })
      // What was reported can be ordered once more.
      const report = faultReports.rows.find(({ order_id }) => order_id === order.id)
      if (report) faultReports.change({ id: report.id, order_id: '' })
    },
    WorkerOffer(order, { price, remark = '', worker_id }) {
      if (!(Number(price) > 0)) refuse('报价金额有误')
      const { id, name } = workers.get(worker_id || refuse('您还不是师傅，不能报价'))
      move(order, [35, 36], { status: 36 })
      customerPhone.ask({
        id: offerId(order, id),
        about: () => ({ title: `${name}报价 ￥${price}`, note: `${order.goods[0]!.goods_name} ${remark}` }),
        answers: {
          pay: { text: '接受并付款', act: () => take(order, id, Number(price)) },
          refuse: { text: '不接受', act: () => undefined },
        },
      })
    },
    WorkerConfirm(order, sent) {
      if (sent.status === '-1') return move(order, 32, { status: 31, worker_id: '' })
      const user = users.rows.find(({ userId }) => userId && userId === sent.user_id)
      const asking = workers.rows.find(({ user_id }) => user_id === user?.id)
      if (asking && order.worker_id && asking.id !== order.worker_id) refuse('工单已派给其他师傅')
      move(order, 32, { status: order.hasScheme ? 33 : 51 })
      order.worker_dynamic_address = sent.address ?? ''
    },
    StartService(order, sent) {
      move(order, 51, { status: 52 })
      report(order, 1, sent)
    },
    WorkDynamic(order, sent) {
      move(order, 52, {})
      report(order, 2, sent)
    },
    CompleteService(order, sent) {
      move(order, 52, { status: 71, user_review_status: 0, device_sn: sent.device_sn || order.device_sn })
      report(order, 3, sent)
    },
    SupPrice(order, { work_amount = '', goods_list = '[]', remark: describe = '', img_url = '' }) {
      if (order.topUps.some(({ status }) => status === 0)) refuse('上一次补款申请还在等待客户审核')
      const sum = sumOf({ work_amount, goods_list })
      if (!(Number(work_amount) >= 0 && sum > 0)) refuse('申请金额有误')
      // What a customer has refused can be put right until he accepts the work.
      move(order, [51, 52, 71], {})
      const topUp: TopUp = { id: newId(), work_amount, goods_list, describe, img_url, status: 0, remark: '' }
      order.topUps.push(topUp)
      customerPhone.ask({
        id: topUp.id,
        about: () => ({ title: `补款 ￥${sum}`, note: `${order.goods[0]!.goods_name} ${describe}` }),
        entries: { reason: '原因' },
        answers: {
          pay: {
            text: '付款',
            act() {
              topUp.status = 1
              charge(order, sum)
            },
          },
          refuse: {
            text: '拒绝',
            act: ({ reason = '' }) => void Object.assign(topUp, { status: -1, remark: reason }),
          },
        },
      })
    },
    GetServiceData: (order) => ({
      ...checkOf(order),
      goods: { goods_name: order.goods[0]!.goods_name, from_id: order.goods[0]!.from_id },
      CustomerAddress: {
        project_name: order.project_name,
        contacts: order.consignee,
        phone_mob: order.tel_num,
        detail_info: order.address_detail,
      },
    }),
    AcceptanceService(order, { opinion, autograph_url = '', acceptance_image = '' }) {
      if (!autograph_url) refuse('请进行签名')
      move(order, 71, {
        status: 73,
        acceptance: { opinion: Number(opinion), autograph_url, acceptance_image },
      })
      order.dynamics.at(-1)!.acceptance_image = acceptance_image.split(',').filter(Boolean)
    },
    SeeWork(order) {
      const { id, order_no, status, appointment_date, appointment_time, user_message, createTime } = order
      const worker = workers.rows.find((one) => one.id === order.worker_id)
      return {
        info: {
          ...{ id, order_no, status, appointment_date, appointment_time, user_message },
          create_time: createTime,
          payment_time: order.payment_price ? createTime : '',
          payment_type: order.payment_price ? 1 : '',
          total_amount: order.payment_price || '',
        },
        goods: order.goods[0],
        worker: worker ? { id: worker.id, name: worker.name } : {},
      }
    },
    SeeCheck: (order) => checkOf(order),
  }

  function checkOf({ dynamics, topUps, acceptance, user_comment }: WorkOrder) {
    const end = dynamics.filter(({ type }) => type === 3).at(-1)
    const reported = dynamics.flatMap(({ goods_list }) => goods_list)
    const paid = topUps.flatMap(({ status, goods_list }) => (status === 1 ? partsIn(goods_list) : []))
    // Workers may report once more what the customer has paid for.
    const parts = [...reported, ...paid.filter(({ name }) => !reported.some((part) => part.name === name))]
    return {
      dispatch: { ...acceptance, describe: end?.describe ?? '', memo: end?.memo ?? '', goods_list: parts },
      appendixGoodsList: dynamics.map(({ goods_list }) => goods_list),
      user_comment,
    }
  }

  api.script<Query>('OrderMatching.order_WorkOrderCmd', ({ fields }) => {
    const { cmd = '' } = fields
    return (answers[cmd] ?? refuse(`${cmd} 不存在`))(find(fields), fields) ?? null
  })

  api.script<Query>('OrderMatching.order_WorkProgrammeCmd', ({ fields }) => {
    const { order_id, comment = '', amount = 0, word_url = '', title = '', worker_id = '' } = fields
    const order = workOrders.get(order_id)
    if (order.schemes.some(({ status }) => status === 0)) refuse('上一个方案还在等待客户审核')
    move(order, [33, 34], { status: 34 })
    const scheme: Scheme = {
      ...{ id: newId(), order_id: order.id, status: 0, comment, amount, word_url, title, worker_id },
      worker_name: fields.worker_name ?? '',
      remarks: '',
    }
    order.schemes.push(scheme)
    askForScheme(order, scheme)
    return null
  })

  const askForScheme = (order: WorkOrder, scheme: Scheme) =>
    customerPhone.ask({
      id: scheme.id,
      about: () => ({ title: `方案 ￥${scheme.amount}`, note: `${scheme.comment} ${scheme.title}` }),
      entries: { reason: '原因' },
      answers: {
        pay: {
          text: '同意并付款',
          act({ reason: remarks = '' }) {
            Object.assign(scheme, { status: 1, remarks })
            charge(order, scheme.amount)
            move(order, [33, 34], { status: 51 })
          },
        },
        refuse: {
          text: '拒绝',
          act({ reason: remarks = '' }) {
            Object.assign(scheme, { status: -1, remarks })
            move(order, 34, { status: 33 })
          },
        },
      },
    })
  for (const order of workOrders.rows)
    for (const scheme of order.schemes) if (scheme.status === 0) askForScheme(order, scheme)
}
