/*
 * Checks the lists of offline and online courses: who may change a course, and how the teacher
 * filter narrows the rows. Permission is tested with two accounts, where a refusal shows a message
 * and leaves the row in the list.
 */
import { inject, test } from 'vitest'
import { expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'

setUpTestBrowser()

async function openList(list: string, user: string) {
  const address = `${inject('app')}/#/microClass/pages/courseManage/${list}/list`
  const actions = userActions(await openApp(address, { stored: await loginStorageOf(user) }))
  return {
    ...actions,
    pressOnCourse: (name: string, button: string) =>
      actions.rows.filter({ hasText: name }).getByRole('button', { name: button }).click(),
  }
}

test('allows only the teachers of a school to edit its courses', async () => {
  const owner = await openList('offlineCourse', 'principal')
  await owner.pressOnCourse('成人硬笔书法', '编辑')
  await owner.expectToast('只能编辑所属校区的课程')

  const teacher = await openList('offlineCourse', 'coach')
  await teacher.pressOnCourse('哈他瑜伽小班', '下架')
  await teacher.expectToast('只能编辑所属校区的课程')
  await teacher.pressOnCourse('成人硬笔书法', '下架')
  await teacher.expectToast('操作成功')
  await expect(teacher.rows.filter({ hasText: '成人硬笔书法' })).toHaveCount(0)
  await expect(teacher.rows.filter({ hasText: '哈他瑜伽小班' })).toHaveCount(1)
})

test("filters courses by teacher, even if the teacher doesn't have a user account", async () => {
  const { page, shown, rows, pick } = await openList('onlineCourse/singleCourse', 'principal')
  // Leaves out sheets that are in the page but hidden.
  const sheet = page.locator('.form-sheet:visible')
  const narrow = async (teacher: string) => {
    // `exact` is needed because a name otherwise matches as a part, and “确认筛选” contains “筛选”.
    await shown.getByRole('button', { name: '筛选', exact: true }).click()
    await sheet.getByRole('button', { name: '选择教师' }).click()
    await pick(teacher)
    await sheet.getByRole('button', { name: '确认筛选' }).click()
  }
  await expect(rows.first()).toBeVisible()
  await narrow('宋雨薇')
  // The array also checks the number and order of the rows, so no other course may remain.
  await expect(rows).toHaveText([/^硬笔书法/, /^剪一串拉手小人/])
  await narrow('艾尔肯')
  const own = [/^睡前十分钟/, /^沙画/, /^一起读/]
  await expect(rows).toHaveText(own)
  // Cancelling the filter sheet keeps the selected teacher.
  await shown.getByRole('button', { name: '筛选', exact: true }).click()
  await sheet.getByRole('radio', { name: '审核中' }).click()
  await sheet.getByRole('button', { name: '取消' }).click()
  await expect(rows).toHaveText(own)
  await narrow('全部老师')
  // Index 3 is the fourth row. It can appear only if the filter with its three courses is gone.
  await expect(rows.nth(own.length)).toBeVisible()
})
