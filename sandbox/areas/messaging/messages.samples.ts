/*
 * Derives the initial notices from the sample records of the shops, so that a notice refers to an
 * order, booking or report that exists in the store. One function per kind maps records to
 * messages without ids, and `sampleMessages` joins the results and assigns the ids. The source
 * tables must therefore be filled first. Orders, lease returns and bookings use the notice
 * functions of their own areas and add the record's time.
 */
import type { Row } from '../../framework/createTable.ts'
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'
import type { Store } from '../../store.ts'
import { newBookingNotice } from '../appointments/booking.ts'
import { newLeaseReturnNotice } from '../lease/newLeaseReturnNotice.ts'
import { paidOrderNotice } from '../orders/paidOrderNotice.ts'

interface Message extends Row {
  shopId: string
  categoryCode: string
  eventCode: string
  eventName: string
  messageContent: string
  /** Page of the app that the message opens. */
  extras?: { page: string }
  /** Id and type of the inspection report that the message is about, e.g. "88,2". */
  bizId?: string
}

type SampleMessage = Omit<Message, 'id'>

/**
 * Takes the 30 newest paid goods orders per shop. `filter` returns a new array, so sorting leaves
 * the order table's own sequence untouched.
 */
const orderMessages = ({ orders, shops }: Store): SampleMessage[] =>
  shops.rows.flatMap(({ id }) =>
    orders.rows
      .filter(({ shopId, isPay, orderType, orderTag, platformOrderType }) => {
        const isOfGoods = orderType !== 2 && !orderTag && !platformOrderType
        return shopId === id && isPay === '1' && isOfGoods
      })
      .sort((a, b) => (a.createTime < b.createTime ? 1 : -1))
      .slice(0, 30)
      .map((order) => ({ ...paidOrderNotice(order), createTime: order.createTime })),
  )

/**
 * An order gets one message however many of its returns have status 0. The message is dated by the
 * start of the lease, not by the return.
 */
const returnMessages = ({ leaseOrders }: Store): SampleMessage[] =>
  leaseOrders.rows
    .filter((order) => order.returns.some(({ status }) => status === 0))
    .map((order) => ({ ...newLeaseReturnNotice(order), createTime: order.use.start_time }))

const refundMessages = ({ afterSales }: Store): SampleMessage[] =>
  afterSales.rows.map((one) => ({
    shopId: one.shopId,
    categoryCode: 'refund',
    eventCode: 'refund_applied',
    eventName: '售后申请提醒',
    messageContent: `${one.createUserName}申请退款${one.applyAmount}元：${one.afterReason}`,
    extras: {
      page: `/adminPackage/pages/mall/orderrefunds/detail?orderItemId=${one.id}&status=${one.afterSalesStatus}`,
    },
    createTime: one.createTime,
  }))

const appointmentMessages = ({ appointments }: Store): SampleMessage[] =>
  appointments.rows.map((one) => ({
    ...newBookingNotice(one),
    createTime: one.created_at,
  }))

/**
 * Work orders are assigned to a shop through their customer, so `user_id` must refer to an
 * existing customer.
 */
const workMessages = ({ customers, workOrders }: Store): SampleMessage[] =>
  workOrders.rows.map((one) => ({
    shopId: customers.get(one.user_id).shopId,
    categoryCode: 'work',
    eventCode: 'work_ordered',
    eventName: '新工单提醒',
    messageContent: `${one.project_name}，${one.appointment_date} ${one.appointment_time}上门。`,
    extras: { page: `/workOrderPackage/pages/workOrderDetail/workOrderDetail?order_no=${one.order_no}` },
    createTime: one.createTime,
  }))

/**
 * Starts from the customers because they supply the `shopId`. Reports whose user is not a
 * customer, or whose `inspectState` is 0 or otherwise falsy, give no message.
 */
const reportMessages = ({ customers, inspectionReports }: Store): SampleMessage[] =>
  customers.rows.flatMap(({ id: customer, shopId }) =>
    inspectionReports.rows
      .filter(({ userId, inspectState }) => userId === customer && inspectState)
      .map(({ id, reportType, reportName, createTime }) => ({
        shopId,
        categoryCode: 'health',
        eventCode: 'inspection_report_generated',
        eventName: '检测报告已生成',
        messageContent: `${reportName}已生成，点击查看。`,
        bizId: `${id},${reportType}`,
        createTime,
      })),
  )

const systemTexts = [
  ['系统维护通知', '今晚23:30至次日1:00进行系统维护，期间收银台可能短暂无法使用，请提前结清当日订单。'],
  ['账号登录提醒', '您的账号在新设备上登录。如非本人操作，请尽快联系平台客服。'],
  ['版本更新', '新版本支持在消息中直接查看订单、预约和工单。'],
] as const

/**
 * Each shop gets all three texts, dated 0, 3 and 6 days back. Notices from more than two days ago
 * count as read, so just the first one starts as unread.
 */
const systemMessages = ({ shops }: Store): SampleMessage[] =>
  shops.rows.flatMap(({ id }) =>
    systemTexts.map(([eventName, messageContent], index) => ({
      ...{ shopId: id, categoryCode: 'system', eventCode: 'system_note', eventName, messageContent },
      createTime: timeDaysAgo(3 * index, 0.4),
    })),
  )

/**
 * Ids are assigned after joining, from one generator for all kinds, so that two kinds can't number
 * their messages independently.
 */
export function sampleMessages(store: Store): Message[] {
  const id = sampleIdGenerator('message')
  const kinds = [
    ...[orderMessages, returnMessages, refundMessages, appointmentMessages, workMessages],
    ...[reportMessages, systemMessages],
  ]
  return kinds.flatMap((kind) => kind(store)).map((message) => ({ ...message, id: id() }))
}

/**
 * The notice endpoints compare and sort by `createdTime`, while the samples set `createTime`. A
 * message without a time gets an empty string, which sorts before any date and so counts as read.
 */
export const copyCreateTimeToCreatedTime = (message: Message) => ({
  ...message,
  createdTime: message.createTime ?? '',
})
