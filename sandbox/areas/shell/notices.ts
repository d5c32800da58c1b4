/*
 * Serves three fixed notices of the platform through the general read endpoints.
 */
import type { EndpointGroup } from '../../api.ts'
import { createTable } from '../../framework/createTable.ts'
import { addReadEndpoints } from '../../framework/endpoints.ts'
import { timeDaysAgo, sampleIdGenerator } from '../../framework/values.ts'

const list = [
  ['春节期间结算与发货安排', '除夕至初六暂停结算，初七起按原周期处理。'],
  ['平台服务升级通知', '本周六凌晨两点至四点升级，期间无法下单。'],
  ['新版积分规则上线', '顾客每消费一元获得一个积分，详情见积分账户。'],
]

export const platformNoticeEndpoints: EndpointGroup = (api) => {
  const id = sampleIdGenerator('noticeinfo')
  // The list has to stay ordered from newest to oldest, because the position gives the date: 1, 4
  // and 7 days ago.
  const samples = list.map(([title, text], index) => ({
    id: id(),
    title,
    content: `<p>${text}</p>`,
    authorName: '平台运营',
    createTime: timeDaysAgo(3 * index + 1, 0.2),
    updateTime: timeDaysAgo(3 * index + 1, 0.2),
  }))
  addReadEndpoints(api, '/mall/noticeInfo', createTable(samples))
}
