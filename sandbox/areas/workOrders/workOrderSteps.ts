/*
 * Takes work orders through their stages, from finding a worker to the customer's acceptance. A
 * request names a command, which is looked up in a table and run on the order it refers to;
 * schemes have an endpoint of their own. Status changes go through one function that refuses a
 * step if the order is in the wrong stage. Offers, additional payments and schemes are put to a
 * simulated customer's phone, whose answers later change the same objects. The plain path is 31,
 * 32, 51, 52, 71, 73; stages 35 and 36 belong to price offers, 33 and 34 to schemes.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Fields, type Query, paginate } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { sampleIdGenerator, newId, samplePicturePath, roundMoney } from '../../framework/values.ts'
import {
  type Scheme,
  type Stage,
  type TopUp,
  type WorkOrder,
  newWorkReport,
  stages,
} from './workOrders.samples.ts'

const consumableId = sampleIdGenerator('goodsconsumables')
/** Consumables that workers can add to an order: `[name, price, picture]`. */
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
  picture: samplePicturePath(String(drawing)),
}))

/**
 * Parses the parts that a worker has reported. Parts from the list of consumables arrive as JSON text, other parts as an array.
 */
function parseParts(sent: unknown) {
  // An empty text and a missing value both count as no parts. `JSON.parse` would fail on an empty
  // text, hence the '[]'.
  const rows = (typeof sent === 'string' ? JSON.parse(sent || '[]') : (sent ?? [])) as Fields[]
  return rows.map(({ name = '', brand = '', model = '', quantity, picture, imgList }) => ({
    name: String(name),
    brand: String(brand),
    model: String(model),
    quantity: Number(quantity ?? 1),
    imgList: (imgList ?? [picture].filter(Boolean)) as string[],
  }))
}

/** Returns the total of an additional payment: labour plus parts. */
const topUpTotal = ({ work_amount, goods_list }: Pick<TopUp, 'work_amount' | 'goods_list'>) =>
  (JSON.parse(goods_list) as Fields[]).reduce(
    (sum, { salePrice, quantity }) => roundMoney(sum + Number(salePrice) * Number(quantity)),
    Number(work_amount),
  )

/** Endpoints that move a work order to its next stage. Each step is only allowed in certain stages. */
export const workOrderStepEndpoints: EndpointGroup = (api, store) => {
  const { customerPhone, faultReports, users, workOrders, workers } = store
  api.get('/mall/goodsconsumables/page', ({ query }) => paginate(consumables, query))

  // An order number takes precedence; the id is compared only if no number was sent.
  const findWorkOrder = ({ id, order_no }: Query) =>
    workOrders.rows.find((order) => (order_no ? order.order_no === order_no : order.id === id)) ??
    refuse('工单不存在')

  // Guards the workflow: the order must be in one of the `from` stages, or nothing is changed.
  // With empty `fields` it serves as a mere check. The id comes last, so `fields` can't redirect
  // the change to another order.
  function changeFromStage(order: WorkOrder, from: Stage | Stage[], fields: Partial<WorkOrder>) {
    if (![from].flat().includes(order.status)) refuse(`工单${stages[order.status]}，不能进行此操作`)
    workOrders.change({ ...fields, id: order.id })
  }

  // Appends a report for the start (1), progress (2) or completion (3) of the work. The worker's
  // remark is stored by type: as the comment at the start, unless a comment was sent, and as the
  // memo at completion. Callers check the stage first, so that a refused step leaves no report
  // behind.
  function addReport(order: WorkOrder, type: 1 | 2 | 3, sent: Query) {
    const { address = '', img_url = '', video_url = '', comment, remark = '', describe = '' } = sent
    order.dynamics.push(
      newWorkReport({
        type,
        address,
        img_url,
        video_url,
        goods_list: parseParts(sent.goods_list),
        comment: comment ?? (type === 1 ? remark : ''),
        describe,
        memo: type === 3 ? remark : '',
        audio_url: sent.audio_url ?? '',
        audio_duration: Number(sent.audio_duration ?? 0),
      }),
    )
    // A report without an address keeps the last known one.
    if (address) order.worker_dynamic_address = address
  }

  // Built from the order and the worker, so `closeOffers` can work out the ids of the offers again
  // without keeping a list of them.
  const offerId = (order: WorkOrder, worker: string) => `${order.id}-${worker}`

  /** Ends the phase in which workers can offer a price, and removes their offers from the simulated customer's phone. */
  function closeOffers(order: WorkOrder, fields: Partial<WorkOrder>) {
    // The stage is checked first, so if the step is refused, the offers stay on the phone.
    changeFromStage(order, [31, 35, 36], { ...fields, offersEnd: 0 })
    for (const { id } of workers.rows) customerPhone.withdraw(offerId(order, id))
  }

  // Gives the order to a worker and moves it to stage 32. A price is passed only when the customer
  // accepts an offer; it then replaces the order's price and that of its first item, which becomes
  // the only one. Without a price, both stay as they are.
  const assignWorker = (order: WorkOrder, worker_id = '', price?: number) =>
    closeOffers(order, {
      status: 32,
      worker_id: workers.get(worker_id).id,
      ...(price !== undefined && {
        payment_price: price,
        goods: [{ ...order.goods[0]!, payment_price: price, sales_price: price }],
      }),
    })

  /** Adds an additional payment to the order's price. */
  const addToPrice = ({ id, payment_price }: WorkOrder, amount: number | string) =>
    workOrders.change({ id, payment_price: roundMoney(payment_price + Number(amount)) })

  // Commands by the name that the request sends in `cmd`. What a command returns becomes the
  // reply.
  const commands: Record<string, (order: WorkOrder, sent: Query) => unknown> = {
    OrderReceiving: (order, { worker_id }) =>
      assignWorker(order, worker_id || refuse('您还不是师傅，不能接单')),
    Assign: (order, { worker_id }) => assignWorker(order, worker_id || refuse('请选择师傅')),
    CancelWork(order) {
      closeOffers(order, { status: 12 })
      // Removes the link to the cancelled work order, so that a new one can be created from the fault report.
      const report = faultReports.rows.find(({ order_id }) => order_id === order.id)
      // Orders that didn't come from a fault report have nothing to unlink.
      if (report) faultReports.change({ id: report.id, order_id: '' })
    },
    WorkerOffer(order, { price, remark = '', worker_id }) {
      // Phrased as "not greater than zero" so that text that isn't a number is refused too: it
      // becomes `NaN`, and comparisons with `NaN` are false.
      if (!(Number(price) > 0)) refuse('报价金额有误')
      const { id, name } = workers.get(worker_id || refuse('您还不是师傅，不能报价'))
      // The first offer moves the order from 35 to 36, and further offers leave it at 36.
      // Accepting one assigns its worker, which also withdraws the other workers' offers.
      changeFromStage(order, [35, 36], { status: 36 })
      customerPhone.ask({
        id: offerId(order, id),
        about: () => ({ title: `${name}报价 ￥${price}`, note: `${order.goods[0]!.goods_name} ${remark}` }),
        answers: {
          pay: { text: '接受并付款', act: () => assignWorker(order, id, Number(price)) },
          refuse: { text: '不接受', act: () => undefined },
        },
      })
    },
    WorkerConfirm(order, sent) {
      // Status '-1' means that the worker hands the order back: it returns to stage 31 without a
      // worker.
      if (sent.status === '-1') return changeFromStage(order, 32, { status: 31, worker_id: '' })
      // The worker is found in two steps, from the sent id to the user and from the user to the
      // worker. Checking `userId` first keeps a user without one from matching a request that
      // sends none.
      const user = users.rows.find(({ userId }) => userId && userId === sent.user_id)
      const asking = workers.rows.find(({ user_id }) => user_id === user?.id)
      if (asking && order.worker_id && asking.id !== order.worker_id) refuse('工单已派给其他师傅')
      // An order that needs a scheme waits for it in stage 33; others go straight to 51, where the
      // work can start.
      changeFromStage(order, 32, { status: order.hasScheme ? 33 : 51 })
      order.worker_dynamic_address = sent.address ?? ''
    },
    StartService(order, sent) {
      changeFromStage(order, 51, { status: 52 })
      addReport(order, 1, sent)
    },
    WorkDynamic(order, sent) {
      // Changes nothing, but makes sure that progress is reported only while the work is under
      // way.
      changeFromStage(order, 52, {})
      addReport(order, 2, sent)
    },
    CompleteService(order, sent) {
      changeFromStage(order, 52, {
        status: 71,
        user_review_status: 0,
        device_sn: sent.device_sn || order.device_sn,
      })
      addReport(order, 3, sent)
    },
    SupPrice(order, { work_amount = '', goods_list = '[]', remark: describe = '', img_url = '' }) {
      // Only one request can wait for an answer at a time. Paid (1) and refused (-1) ones don't
      // block the next.
      if (order.topUps.some(({ status }) => status === 0)) refuse('上一次补款申请还在等待客户审核')
      // Labour of 50 and two parts at 6 each make 62. Empty labour counts as 0, so a request for
      // parts alone is possible.
      const sum = topUpTotal({ work_amount, goods_list })
      if (!(Number(work_amount) >= 0 && sum > 0)) refuse('申请金额有误')
      // Payment requests are also allowed after the work is completed (stage 71), so that the worker can correct a refused
      // request.
      changeFromStage(order, [51, 52, 71], {})
      // The answers below change this same object after it was added to the order. Its parts stay
      // JSON text, which is why `toWorkCheck` parses them.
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
              addToPrice(order, sum)
            },
          },
          refuse: {
            text: '拒绝',
            // A refusal keeps the customer's reason and leaves the order's price alone.
            act: ({ reason = '' }) => void Object.assign(topUp, { status: -1, remark: reason }),
          },
        },
      })
    },
    GetServiceData: (order) => ({
      ...toWorkCheck(order),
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
      changeFromStage(order, 71, {
        status: 73,
        acceptance: { opinion: Number(opinion), autograph_url, acceptance_image },
      })
      // No command adds reports in stage 71, so after `CompleteService` the last report is the one
      // on completion. Filtering turns an empty text into an empty list instead of a list with one
      // empty path.
      order.dynamics.at(-1)!.acceptance_image = acceptance_image.split(',').filter(Boolean)
    },
    SeeWork(order) {
      const { id, order_no, status, appointment_date, appointment_time, user_message, createTime } = order
      const worker = workers.rows.find((one) => one.id === order.worker_id)
      // A price of 0 counts as not paid yet: payment time, type and total are then empty texts.
      // Without an assigned worker, `worker` is an empty object.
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
    SeeCheck: (order) => toWorkCheck(order),
  }

  // Collects what is shown when the work is checked: the last completion report's texts, the parts
  // used and the customer's acceptance, which may still be `null` and then adds no fields.
  function toWorkCheck({ dynamics, topUps, acceptance, user_comment }: WorkOrder) {
    const end = dynamics.filter(({ type }) => type === 3).at(-1)
    const reported = dynamics.flatMap(({ goods_list }) => goods_list)
    // Parts of waiting or refused payment requests are left out.
    const paid = topUps.flatMap(({ status, goods_list }) => (status === 1 ? parseParts(goods_list) : []))
    // Parts that the customer has paid for by an additional payment can also be in the work reports, so duplicates are left out.
    const parts = [...reported, ...paid.filter(({ name }) => !reported.some((part) => part.name === name))]
    return {
      dispatch: { ...acceptance, describe: end?.describe ?? '', memo: end?.memo ?? '', goods_list: parts },
      appendixGoodsList: dynamics.map(({ goods_list }) => goods_list),
      user_comment,
    }
  }

  api.script<Query>('OrderMatching.order_WorkOrderCmd', ({ fields }) => {
    const { cmd = '' } = fields
    // An unknown command is refused before the order is looked up. Commands that return nothing
    // reply with `null`.
    return (commands[cmd] ?? refuse(`${cmd} 不存在`))(findWorkOrder(fields), fields) ?? null
  })

  api.script<Query>('OrderMatching.order_WorkProgrammeCmd', ({ fields }) => {
    const { order_id, comment = '', amount = 0, word_url = '', title = '', worker_id = '' } = fields
    const order = workOrders.get(order_id)
    if (order.schemes.some(({ status }) => status === 0)) refuse('上一个方案还在等待客户审核')
    // Stage 34 means that a scheme is with the customer. A refusal leads back to 33, from where
    // the worker can send another.
    changeFromStage(order, [33, 34], { status: 34 })
    const scheme: Scheme = {
      ...{ id: newId(), order_id: order.id, status: 0, comment, amount, word_url, title, worker_id },
      worker_name: fields.worker_name ?? '',
      remarks: '',
    }
    order.schemes.push(scheme)
    askCustomerAboutScheme(order, scheme)
    return null
  })

  // Accepting a scheme adds its amount to the order's price and opens stage 51 for the work. The
  // customer's remark is kept with either answer.
  const askCustomerAboutScheme = (order: WorkOrder, scheme: Scheme) =>
    customerPhone.ask({
      id: scheme.id,
      about: () => ({ title: `方案 ￥${scheme.amount}`, note: `${scheme.comment} ${scheme.title}` }),
      entries: { reason: '原因' },
      answers: {
        pay: {
          text: '同意并付款',
          act({ reason: remarks = '' }) {
            Object.assign(scheme, { status: 1, remarks })
            addToPrice(order, scheme.amount)
            changeFromStage(order, [33, 34], { status: 51 })
          },
        },
        refuse: {
          text: '拒绝',
          act({ reason: remarks = '' }) {
            Object.assign(scheme, { status: -1, remarks })
            changeFromStage(order, 34, { status: 33 })
          },
        },
      },
    })
  // Sample orders can already contain schemes awaiting an answer, so these are put on the phone at
  // setup. The loop has to stay below `askCustomerAboutScheme`, because a `const` can't be used
  // before its definition has run.
  for (const order of workOrders.rows)
    for (const scheme of order.schemes) if (scheme.status === 0) askCustomerAboutScheme(order, scheme)
}
