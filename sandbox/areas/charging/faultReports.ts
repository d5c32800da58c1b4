/*
 * Lists fault reports, records the decision about them and lets a simulated customer send new ones
 * from the phone. All of these work on the `faultReports` table, so a report from the phone
 * appears in the staff's list on the next request.
 */
import type { EndpointGroup } from '../../api.ts'
import { type Query, paginateForScript, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import type { User } from '../shared/session.ts'
import { type FaultReport, isReportedByNow, newFaultReport } from './faultReports.samples.ts'

/**
 * Endpoints for fault reports, which customers send about charging devices. The charging site's staff approves or rejects the
 * reports.
 */
export const faultReportEndpoints: EndpointGroup = (api, store) => {
  const { customerPhone } = store
  // Without a signed-in user, the result is false.
  const canSeeReport = (user: User | undefined, { siteId }: FaultReport) =>
    user?.type === '1' || !!user?.shopIds.includes(siteId)

  api.script<Query>('OrderMatching.goods_FaultApplyList', ({ user, fields }) => {
    const { status = '', field_name = '', field_value = '', page, limit } = fields
    const own = store.faultReports.rows.filter(
      (report) => isReportedByNow(report) && canSeeReport(user, report),
    )
    // The search field is chosen by the request: `field_name` becomes the name of the column that
    // `field_value` is compared with.
    const found = filterAndSort(own, { status, [field_name]: field_value, descs: 'add_time' })
    // The list returns `device_info` as JSON text, whereas the `get` command below returns it as
    // an object.
    return paginateForScript(
      found.map((report) => ({ ...report, device_info: JSON.stringify(report.device_info) })),
      { page: Number(page), limit: Number(limit) },
    )
  })
  api.script<Query>('OrderMatching.goods_FaultApply', ({ user, fields: { cmd, id, status } }) => {
    const report = store.faultReports.get(id)
    if (!canSeeReport(user, report)) refuse('没有该报修单的权限')
    if (cmd === 'get') return report
    // The app approves a report before each attempt to create its work order. So an approved report can be approved again until
    // it has a work order.
    const from = status === '1' && !report.order_id ? [0, 1] : 0
    // A report that was rejected, or that was approved and has a work order, matches no allowed
    // status and is refused.
    store.faultReports.changeIf(id, { status: from }, { status: Number(status) }, '该报修单已审核')
  })

  // The phone sends back only the chosen text. The form and `act` both use this function, so the
  // text can be matched to its device again.
  const namedDevices = () =>
    store.chargingDevices
      .filter(({ siteId }) => siteId)
      .map((device) => ({ device, name: `${device.siteName} ${device.deviceCode}` }))
  customerPhone.offer(() => [
    {
      id: 'fault',
      about: () => ({ title: '充电桩报修', note: '充不了电、充一半就停，都可以告诉我们。' }),
      entries: { device: namedDevices().map(({ name }) => name), content: '哪里坏了' },
      answers: {
        report: {
          text: '提交报修',
          act({ device: chosen, content = '' }) {
            const { device } = namedDevices().find(({ name }) => name === chosen) ?? refuse('设备不存在')
            // The report is sent in the name of the first customer. An empty description is
            // replaced by a general one.
            store.faultReports.add(newFaultReport(device, store.customers.rows[0]!, content || '无法充电'))
          },
        },
      },
    },
  ])
}
