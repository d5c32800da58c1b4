import type { Component } from 'vue'
import { shownShopId } from '@/api/chosenShop'
import { unwrap } from '@/api/reply'
import type { Page } from '@/api/reply'
import { is, codeText } from '@/common/codes'
import type { Code } from '@/common/codes'
import { dayOfTime } from '@/common/dates'
import { tryLoadBeforeAction } from '@/components/requests/loadBeforeAction'
import type { PageReply } from '@/components/requests/usePagedList'
import { confirm, toast } from '@/platform/dialogs'
import { open } from '@/platform/router'
import * as api from './api/healthServiceApi'
import CareNotes from './components/CareNotes.vue'
import { demandStates } from './records/customerDemand'
import type { CustomerDemand } from './records/customerDemand'
import type { HealthFileDetail } from './records/healthFile'
import { reportKinds } from './records/inspectionReport'
import { describePlan, bizTypes, planStates, planTypes } from './records/servicePlan'
import type { ServicePlan } from './records/servicePlan'

type Facts = Readonly<Record<string, Code | null | undefined>>

export interface RecordAction {
  name: string
  run: () => unknown
  isDisabled?: boolean
}

/** Displayed content of a record in a list, from top to bottom. */
export interface RecordText {
  /** First line of the record: a label and, optionally, a highlighted value. */
  top?: readonly [label: string, value?: string]
  tags?: readonly { text: string; className: string }[]
  title?: string | null
  text?: string | null
  facts?: Facts
  amounts?: Facts
  notes?: readonly (string | null | undefined)[]
  /** Button next to each text in `notes`. */
  noteAction?: RecordAction
  actions?: readonly RecordAction[]
}

/** Settings that differ between the lists of records in a health file. */
export interface FileRecordList<Row extends object = object> {
  header?: Component<{ file: HealthFileDetail }>
  /** Tabs that filter the list. */
  tabs?: readonly { value: Code; label: string }[]
  load(page: Page, file: HealthFileDetail, tab: Code): Promise<PageReply<Row>>
  toText(row: Row, file: HealthFileDetail, removeRow: () => void): RecordText
  lined?: boolean
}

const defineRecordList = <Row extends object>(list: FileRecordList<Row>): FileRecordList => list

/**
 * Creates the list of health test reports. With `needsTests`, a combined report can only be opened if the results of the single
 * tests exist.
 */
const createReportList = ({ needsTests }: { needsTests: boolean }) =>
  defineRecordList({
    tabs: reportKinds,
    load: (page, { id: fileId, userId }, reportType) =>
      api.getInspectionReportPage({
        ...page,
        fileId,
        fillDiagnosticLabels: true,
        reportType: String(reportType),
        ...(needsTests ? { fillSuggestGoods: true } : { userId }),
      }),
    toText({ id, reportType, reportName, createTime, diagnosticLabels, ...tests }) {
      const { reportResult, meridianReport, tongueReport } = tests
      const isOpen = !needsTests || !is(reportType, 4) || (reportResult && meridianReport && tongueReport)
      const openReport = () =>
        open('businessPackage/pages/healthServer/report/physicalReport', { id, reportType })
      const found = diagnosticLabels?.flatMap(({ labelName, optionName }) =>
        // Labels without an `optionName` belong to tests without a result, so these labels are left out.
        optionName ? `${labelName}:${optionName}；` : [],
      )
      return {
        title: reportName,
        text: reportResult && found?.join(''),
        notes: isOpen
          ? [createTime]
          : [createTime, '在一个月内按照要求完成至少三项检测，即可解锁生成综合报告'],
        noteAction: isOpen ? { name: '查看报告', run: openReport } : undefined,
      }
    },
  })

/** Colour of the tag for each state of a demand. The colour shows whether the shop still has to act. */
const demandTagClasses = { 1: 'tag-yours', 2: 'tag-yours', 3: 'tag-over' } as const
/** Returns the state of a demand. An unknown state counts as satisfied (3). */
const demandState = ({ state }: CustomerDemand) => (is(state, 1) ? 1 : is(state, 2) ? 2 : 3)

/**
 * Creates the list of a customer's demands in the current shop, either with a tab for each state (`byState`) or without tabs.
 */
const createDemandList = ({ byState }: { byState: boolean }) =>
  defineRecordList({
    tabs: byState ? ([1, 2, 3] as const).map((value) => ({ value, label: demandStates[value] })) : undefined,
    load: (page, { id: fileId, userId }, state) =>
      api.postCustomerDemandPage(
        { ...page, fileId, shopId: shownShopId(), ...(byState && { userId, state: Number(state) }) },
        { ofEveryShop: !byState },
      ),
    toText(demand, { id, userId, realName }) {
      const state = demandState(demand)
      const ids = { id, userId, demandId: demand.id }
      const openForm = () =>
        open('businessPackage/pages/healthServer/components/customerDemand', ids, { realName, demand })
      const openPlanForm = () => open('businessPackage/pages/healthServer/components/plan', ids, realName)
      return {
        top: [`已关联 ${demand.planCount ?? 0} 条客户规划`],
        tags: [{ text: demandStates[state], className: demandTagClasses[state] }],
        title: demand.description,
        facts: {
          需求解决途径: demand.resolveWay,
          // The person who last saved the demand: with `byState` the user name, otherwise the nickname.
          '需求填写人：': byState ? demand.commitUserId : demand.nickname,
          填写时间: demand.createTime,
        },
        actions: [
          { name: '修改', run: openForm },
          { name: '创建关联规划', run: openPlanForm },
        ],
      }
    },
  })

async function confirmPlanConcluded(plan: ServicePlan, removeRow: () => void) {
  if (!(await confirm(`${describePlan(plan)}\n确定将该规划设为已成交吗?`, '设为已成交'))) return
  // The list may be outdated, so the latest version of the plan is loaded before saving. Otherwise a colleague's changes would be
  // lost.
  const now = await tryLoadBeforeAction(() => unwrap(api.postServicePlanDetail(plan.id)))
  await unwrap(api.postServicePlanCreate({ ...plan, ...now, id: plan.id, state: 3 }))
  toast('设置成功')
  removeRow()
}

/** List of the service plans for a customer, in tabs by state. */
const plans = defineRecordList({
  tabs: planStates,
  load: (page, { id: fileId, userId }, state) =>
    api.postServicePlanPage({ ...page, userId, fileId, state: Number(state) }),
  toText(plan, { id, userId, realName }, removeRow) {
    const { id: planId, bizType, planType, state } = plan
    const openForm = () =>
      open('businessPackage/pages/healthServer/components/plan', { id, userId, planId }, realName)
    return {
      top: ['预估交付日期：', dayOfTime(plan.comingBeginDate)],
      tags: [codeText(bizType, bizTypes), codeText(planType, planTypes)]
        .filter(Boolean)
        .map((text) => ({ text, className: 'tag-kind' })),
      facts: { '客户需求：': plan.demandDescription },
      amounts: { [is(planType, 1) ? '预估收款金额：' : '预估消费金额：']: plan.planAmount },
      actions: [
        { name: '修改', run: openForm },
        { name: '设为已成交', run: () => confirmPlanConcluded(plan, removeRow), isDisabled: is(state, 3) },
      ],
    }
  },
})

/** List of the services that a customer has received. */
const logs = defineRecordList({
  header: CareNotes,
  load: (page, { id: fileId, userId }) => api.postServiceLogPage({ ...page, userId, fileId }),
  toText: ({ serviceContent, createTime, shopName, serviceNickname }) => ({
    text: serviceContent,
    notes: [createTime, [shopName, serviceNickname].filter(Boolean).join(' ')],
  }),
  lined: true,
})

export const fileRecordLists = {
  reports: createReportList({ needsTests: false }),
  testedReports: createReportList({ needsTests: true }),
  demands: createDemandList({ byState: true }),
  allDemands: createDemandList({ byState: false }),
  plans,
  logs,
}
