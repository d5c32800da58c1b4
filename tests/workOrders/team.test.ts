import { inject, test } from 'vitest'
import {
  uploadPictures,
  expect,
  userActions,
  openApp,
  setUpTestBrowser,
  loginStorageOf,
  scrollToLast,
} from '../browser'
import { decideInOffice } from '../decideInOffice'
import { waitForWorkerRecord } from '../onboarding/admission'

setUpTestBrowser()

const pageAddress = (route: string) => `${inject('app')}/#/workOrderPackage/pages/${route}`
const team = 'worker/workerList/workerList'

test("filters and sorts the workers in an agent's team", async () => {
  const { page, shown, rows, press, pick, sent, tab, back } = userActions(
    await openApp(pageAddress(team), { stored: await loginStorageOf('agent') }),
  )
  const count = shown.getByText('您所管辖区域共有')
  await expect(count).toHaveText('您所管辖区域共有 26 名师傅')
  await scrollToLast(rows)
  await expect(rows).toHaveCount(26)

  await press('区域筛选')
  for (const name of ['江苏省', '苏州市', '苏州工业园区'])
    await page.getByRole('option', { name, exact: true }).click()
  const narrowing = sent('area')
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /完成|Confirm/ })
    .click()
  expect(await narrowing).toMatchObject({ field_name: 'area', field_value: '苏州工业园区', page: 1 })
  await expect(count).toHaveText('您所管辖区域共有 3 名师傅')
  await expect(shown.getByRole('button', { name: '区域筛选' })).toHaveText('苏州工...')

  await press('等级排序')
  await pick('升序')
  await press('评分排序')
  const sorting = sent('score')
  await pick('降序')
  expect(await sorting).toMatchObject({ sort_name: 'score', sort_value: 'desc', field_name: 'area' })
  await expect(shown.getByRole('button', { name: '等级排序' })).toHaveText('升序')

  await rows.first().getByRole('button').click()
  await expect(shown.getByText('服务次数：')).toHaveText(/：0$/)
  await shown.getByText('暂无服务记录').waitFor()
  await tab('师傅信息')
  await expect(shown.getByText('服务区域：')).toBeVisible()
  await expect(shown.getByText(/^共有\d人评价$/)).toBeVisible()
  await back()
  await press('全部区域')
  await expect(count).toHaveText('您所管辖区域共有 26 名师傅')

  await rows.filter({ hasText: '林秀英' }).getByRole('button').click()
  await rows.filter({ hasText: '待确认' }).first().getByRole('button').first().click()
  expect(page.url()).toMatch(/workOrderDetail\?order_no=\d+/)

  const owner = userActions(await openApp(pageAddress(team), { stored: await loginStorageOf('owner') }))
  await owner.expectToast('查看师傅列表需要登录代理商账号')
  await owner.shown.getByRole('heading', { name: '我的待办' }).waitFor()
})

test("adds a service to a worker's profile after the platform has approved the service", async () => {
  const page = await openApp(inject('app'), { stored: await loginStorageOf('worker') })
  await waitForWorkerRecord(page)
  await page.goto(pageAddress('applyNewCapabilities/applyNewCapabilities'))
  const { shown, press, fill, expectToast, sent } = userActions(page)
  await press('提交审核')
  await expectToast('请选择申请能力')
  await press('添加')
  const sheet = page.getByRole('dialog', { name: '请选择可服务的工单商品' })
  for (const name of ['商用咖啡机不出水检修', '油烟机深度清洗']) {
    if (name.startsWith('油')) await sheet.getByRole('button', { name: '家电清洗' }).click()
    await sheet.getByRole('button', { name: `添加${name}` }).click()
  }
  await expectToast('添加成功')
  await sheet.getByRole('button', { name: '保存' }).click()
  await press('删除油烟机深度清洗')
  await fill({ 申请说明: '做过三年咖啡机保养' })
  await uploadPictures(shown.getByRole('button', { name: '选择图片' }), '培训证书')
  await expect(shown.getByRole('button', { name: '删除', exact: true })).toBeVisible()

  const applying = sent('OrderMatching.worker_WorkerSkillApplyCmd')
  await press('提交审核')
  expect(await applying).toMatchObject({
    cmd: 'add',
    goods_list: expect.stringMatching(/^\d{19}$/),
    img_url: expect.stringMatching(/^http\S+$/),
    comment: '做过三年咖啡机保养',
  })
  await expectToast('能力申请已提交，请等待审核')
  await decideInOffice(page, '通过')

  const agent = userActions(await openApp(pageAddress(team), { stored: await loginStorageOf('agent') }))
  await expect(agent.rows.first()).toContainText('空调不制冷检修、空调移机（含拆装）、商用咖啡机不出水检修')
})
