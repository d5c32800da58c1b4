/*
 * Covers how workers and agents apply, in the two-step form, the single-page form of the slim
 * edition and the agent form, and how a worker's profile is edited. The tests fill in forms by
 * their labels, provoke the validation messages and compare the filed request with the entries.
 * Where an approval matters, it is given through the office helpers, and the app is then opened
 * again to see the result. `workerPageActions` supplies the shared gestures, and `isCommand` picks
 * one command out of the requests that share an address.
 */
import type { Page, Request } from 'playwright-core'
import { inject, test } from 'vitest'
import { smsCode } from '../../sandbox/accounts.ts'
import { uploadPictures, expect, userActions, openApp, setUpTestBrowser, loginStorageOf } from '../browser'
import { decideInOffice } from '../decideInOffice'
import { approveAndSignIn, waitForWorkerRecord } from './admission'

setUpTestBrowser()

const at = (route: string) => `${inject('app')}/#/adminPackage/pages/${route}`
const registration = 'apply_register/apply_register'

/**
 * The keys are the labels of the fields, as `fill` expects them. The SMS code is deliberately
 * wrong, so a test that needs to get through has to replace it with `smsCode`.
 */
const applicant = {
  '师傅名称（必填）': '欧阳建国',
  '手机号码（必填）': '13912345678',
  '验证码（必填）': '1111',
  '设置密码（必填）': 'fix_it7',
  '确认密码（必填）': 'fix_it7',
  身份证号: '32050619900312452x',
}
const contact = { 联系人姓名: '王芳', 手机号码: '13812340000' }

function workerPageActions(page: Page) {
  const common = userActions(page)
  const { shown } = common
  return {
    ...common,
    reasons: shown.getByRole('alert'),
    /** Opens the picker of a form row. */
    openRow: (label: string) => shown.getByRole('button', { name: label }).click(),
    // The label also serves as the name of the uploaded picture.
    upload: (name: string) => uploadPictures(shown.getByRole('button', { name, exact: true }), name),
    /** Opens the sheet to choose services and adds the given ones. The returned function `save` closes the sheet. */
    async choose(...names: string[]) {
      // The exact match keeps this button apart from others whose names merely begin with 添加.
      await shown.getByRole('button', { name: '添加', exact: true }).click()
      const sheet = page.getByRole('dialog', { name: '请选择可服务的工单商品' })
      for (const name of names) await sheet.getByRole('button', { name: `添加${name}`, exact: true }).click()
      async function save() {
        // Waiting for the sheet to disappear keeps later taps from landing on it.
        await sheet.getByRole('button', { name: '保存' }).click()
        await sheet.waitFor({ state: 'hidden' })
      }
      return { sheet, save }
    },
  }
}

/** Returns a function that checks whether a request calls the back-end function `method` with the command `cmd`. */
const isCommand = (method: string, cmd: string) => (request: Request) => {
  // For other HTTP methods `sent` is false, and for a POST without a body it is null. The optional
  // access below turns both into "no match" instead of an error.
  const sent = request.method() === 'POST' && request.postDataJSON()
  return sent?.method === `OrderMatching.${method}` && sent.cmd === cmd
}

test('registers a worker in two steps and keeps all entries after a wrong SMS code', async () => {
  const page = await openApp(at(registration))
  const { shown, press, openRow, back, answer, field, fill, reasons, upload, choose, expectToast } =
    workerPageActions(page)
  await press('获取验证码')
  await expectToast('请输入手机号码')
  await press('下一步')
  // Given an array, toHaveText checks the number and the order of the messages as well as their
  // text.
  await expect(reasons).toHaveText([
    '请输入师傅名称',
    '请输入手机号码',
    '请输入验证码',
    '请输入账号密码',
    '请选择你的位置',
    '请输入身份证号',
    '请上传手持正面身份证',
  ])
  // The later keys override those of `applicant`. The number starts with 129 instead of 139, and
  // the password has a hyphen where the confirmation has an underscore, so each entry causes its
  // own message.
  await fill({ ...applicant, '手机号码（必填）': '12912345678', '设置密码（必填）': 'fix-it7' })
  await expect(reasons.first()).toHaveText('手机号码有误，请重填')
  await expect(reasons.nth(1)).toHaveText('密码不一致')

  await fill(applicant)
  await press('获取验证码')
  // While the countdown runs, the button shows two digits and an "s", for example 42s, and can't
  // request another code.
  await expect(shown.getByRole('button', { name: /^\d\ds$/ })).toBeDisabled()
  await upload('正面照')
  await upload('反面照')
  await openRow('定位信息（必填）')
  const places = page.getByRole('dialog')
  await places.getByRole('textbox').fill('吴中商城')
  await places.getByText('东吴北路31号').click()
  await press('下一步')

  await shown.getByRole('heading', { name: '完善能力' }).waitFor()
  expect(page.url()).toMatch(/ImproveAbility$/)
  // The third name repeats the first, which causes the message below instead of a second entry.
  // Two services remain, one is deleted before the submission, and so `goods_ids` holds a single
  // id of 19 digits.
  const { sheet, save } = await choose('空调不制冷检修', '商用咖啡机不出水检修', '空调不制冷检修')
  await page.getByText('该工单商品已添加').waitFor()
  await sheet.getByRole('button', { name: '家电清洗' }).click()
  await sheet.getByRole('button', { name: '分类' }).click()
  await userActions(page).pick('油烟机')
  await expect(sheet.getByRole('heading', { level: 3 })).toHaveText(['油烟机深度清洗'])
  await save()
  await press('删除空调不制冷检修')
  await press('提交审核')
  await expect(reasons).toHaveText(['请输入紧急联系人', '请输入紧急联系人手机号码'])
  await fill(contact)
  // The picture is only on this page, so it would be lost in the previous step.
  await page.route(/file\/upload/, (route) => route.fulfill({ json: { msg: '服务繁忙' } }), { times: 1 })
  await upload('选择图片')
  await back()
  await answer('图片还没有上传成功，确定离开吗？', '取消')
  // The faked failure applied to one request, so this retry reaches the back end. The two checks
  // below wait for the upload to finish, as submitting earlier could send the form without its
  // picture.
  await press('上传失败 重试')
  await expect(shown.getByRole('button', { name: '重试' })).toHaveCount(0)
  await expect(shown.getByRole('status')).toHaveCount(0)
  await press('提交审核')
  await page.getByText('验证码错误或已过期').waitFor()

  // Now that the picture is uploaded, going back no longer asks for a confirmation.
  await back()
  await expect(field('设置密码（必填）')).toHaveValue('fix_it7')
  // Shop owners who aren't workers can invite workers, too. The invitation code is the owner's user id.
  const invitedCode = JSON.parse((await loginStorageOf('site')).CLOUD_USER_KEY!).id
  await fill({ '验证码（必填）': smsCode, '邀请码(选填)': invitedCode })
  await press('下一步')
  // The second step has kept its entries as well, although the user went back to the first one in
  // between.
  await expect(field('联系人姓名')).toHaveValue('王芳')
  const filing = page.waitForRequest(isCommand('worker_WorkerCmd', 'add'))
  await press('提交审核')
  const picture = expect.stringMatching(/^http.+/)
  // The spread objects merely group the fields; together they describe the complete body. The key
  // `comfirmpassword` has to keep this spelling, because the app sends it that way.
  expect((await filing).postDataJSON()).toEqual({
    ...{ pic_url: '', name: '欧阳建国', phone_mob: '13912345678', code: smsCode },
    ...{ password: 'fix_it7', comfirmpassword: 'fix_it7', real_name: '', sex: 1 },
    ...{ province: '', city: '', area: '', latitude: { lat: expect.any(Number), lng: expect.any(Number) } },
    ...{ card_id: '32050619900312452x', invitedCode, card_img_z: picture, card_img_f: picture },
    ...{ policy_url: [], certificate_url: [], other_url: [], flair_img: picture },
    ...{ emergency_contact: '王芳', emergency_contact_number: '13812340000' },
    ...{ cmd: 'add', goods_ids: expect.stringMatching(/^\d{19}$/), method: 'OrderMatching.worker_WorkerCmd' },
    ...{
      tenant_id: expect.any(String),
      user_token: 'abc',
      timestamp: expect.any(Number),
      sign: expect.any(String),
    },
  })
  await page.getByText('提交成功，请等待审核').waitFor()
  // The worker now belongs to the shop of the user who sent the invitation.
  await approveAndSignIn(page, '13912345678', 'fix_it7', '城东新能源充电站')
  await page.goto(at(`${registration}?isEdit=1`))
  await expect(field('师傅名称（必填）')).toHaveValue('欧阳建国')
})

test('returns to the first step of the worker registration after a reload, with a message', async () => {
  const page = await openApp(at('apply_register/ImproveAbility'))
  const { shown, expectToast } = workerPageActions(page)
  await expectToast('页面已刷新，请重新填写资料')
  await shown.getByRole('heading', { name: '申请师傅' }).waitFor()
})

/**
 * Settings that open the slim edition, where the registration is a single page.
 */
const slim = { isShow: false }

test('registers a worker on a single page, and shows the new worker to the colleague who sent the invitation', async () => {
  const inviter = await loginStorageOf('worker')
  const page = await openApp(inject('app'), { settings: slim })
  const { press, openRow, pick, fill, reasons, upload } = workerPageActions(page)
  await press('申请师傅')
  await press('提交审核')
  await expect(reasons.first()).toHaveText('请上传用户头像')
  await upload('点击上传师傅头像')
  // This edition labels the name field differently, so the name is taken out and filled in under
  // the other label. The correct SMS code has to come after `others`, which still contains the
  // wrong one.
  const { '师傅名称（必填）': name, ...others } = applicant
  await fill({ '姓名（必填）': name, ...others, '验证码（必填）': smsCode, '邀请码(选填)': '9527' })
  await expect(reasons).toHaveText(['请选择师傅分类'])
  await openRow('师傅分类（必填）')
  await pick('水电安装师傅')
  await press('提交审核')
  await page.getByText('邀请码不存在').waitFor()
  // The id of the signed-in worker is the invitation code, so the new worker shows up in that
  // colleague's list below.
  await fill({ '邀请码(选填)': JSON.parse(inviter.CLOUD_USER_KEY!).id })
  const filing = page.waitForRequest(isCommand('worker_WorkerCmd', 'add'))
  await press('提交审核')
  // Here the one name is sent in both fields, whereas the two-step form leaves `real_name` empty.
  expect((await filing).postDataJSON()).toMatchObject({ name, real_name: name, cate_id: expect.any(String) })
  // The sign-in form appears once the application is filed. Approving before that could find no
  // application to decide on.
  await page.getByPlaceholder('请输入账号', { exact: true }).waitFor()
  await decideInOffice(page, '通过')

  const worker = await openApp(inject('app'), { stored: inviter })
  // The app has to know the worker's record before the page with the invited workers is opened.
  await waitForWorkerRecord(worker)
  await worker.goto(at('qrCode/qrCode'))
  await expect(worker.getByRole('listitem').first()).toContainText('欧阳建国')
})

test("saves a worker's profile in the slim edition of the app, and applies for new abilities", async () => {
  const page = await openApp(inject('app'), { settings: slim, stored: await loginStorageOf('worker') })
  const { shown, press, fill, field, choose } = workerPageActions(page)
  const openProfile = async () => {
    await page.getByRole('button', { name: '我的' }).click()
    await press('个人资料')
  }
  const sent: string[] = []
  page.on('request', (request) => {
    // Requests without a JSON body fall back to empty strings and are ignored. The part after the
    // underscore names the command: OrderMatching.worker_WorkerCmd with `save` is noted as
    // "WorkerCmd save".
    const { method = '', cmd = '' } = (request.method() === 'POST' && request.postDataJSON()) || {}
    if (['add', 'save'].includes(cmd)) sent.push(`${method.split('_')[1]} ${cmd}`)
  })

  await openProfile()
  await expect(field('手机号码（必填）')).toBeDisabled()
  await fill({ '姓名（必填）': '林秀英（吴中）' })
  await press('保存')
  await page.getByText('保存成功').waitFor()
  // Changing the name alone must not file an application for abilities.
  expect(sent).toEqual(['WorkerCmd save'])

  await openProfile()
  await expect(field('姓名（必填）')).toHaveValue('林秀英（吴中）')
  await press('删除空调不制冷检修')
  await press('删除空调移机（含拆装）')
  await press('保存')
  await expect(shown.getByRole('alert')).toHaveText('请选择申请能力')
  const { save } = await choose('空调不制冷检修', '商用咖啡机不出水检修')
  await page.getByText('添加成功，待保存').waitFor()
  await save()
  // The application for abilities succeeds, but saving the profile fails. The next attempt only saves the profile.
  await page.route('**/work/router/rest', (route) =>
    isCommand('worker_WorkerCmd', 'save')(route.request())
      ? route.fulfill({ json: { code: 1, msg: '系统维护中' } })
      : route.continue(),
  )
  await press('保存')
  await page.getByText('系统维护中').waitFor()
  await page.unroute('**/work/router/rest')
  const saving = page.waitForRequest(isCommand('worker_WorkerCmd', 'save'))
  await press('保存')
  expect((await saving).postDataJSON()).toMatchObject({ certificate_url: '', policy_url: expect.any(String) })
  // The message still mentions the application, although it was filed by the previous attempt.
  await page.getByText('能力申请已提交，请等待审核；保存成功').waitFor()
  // The first entry belongs to the change of the name. A repeated application would show up here
  // as a second "WorkerSkillApplyCmd add".
  expect(sent.slice(1)).toEqual(['WorkerSkillApplyCmd add', 'WorkerCmd save', 'WorkerCmd save'])

  await decideInOffice(page, '通过')
  await openProfile()
  // The approved list replaces the old one: the new ability is there, and the deleted one is gone.
  await expect(shown.getByRole('button', { name: '删除商用咖啡机不出水检修' })).toBeVisible()
  await expect(shown.getByRole('button', { name: '删除空调移机（含拆装）' })).toHaveCount(0)
})

test("refuses to save an empty worker profile for a user who isn't a worker", async () => {
  const page = await openApp(at(`${registration}?isEdit=1`), {
    settings: slim,
    stored: await loginStorageOf('owner'),
  })
  const { press, reasons } = workerPageActions(page)
  await press('保存')
  await expect(reasons.nth(1)).toHaveText('请输入师傅名称')
})

test('accepts an agent application after a problem with the SMS code, and opens the agent pages after the approval', async () => {
  const page = await openApp(at('application/index'), { stored: await loginStorageOf('salon') })
  const { shown, press, openRow, pick, fill, reasons } = workerPageActions(page)
  await press('保存提交')
  await expect(reasons).toHaveText(['请选择代理等级', '信息不全', '手机号格式错误', '请输入验证码'])
  await openRow('代理等级')
  await pick('区域代理')
  await fill({ 联系人: '沈国强', 手机号码: '13800000002' })

  const codes = '**/upms/phone/code*'
  await page.route(codes, (route) => route.fulfill({ json: { code: 1, msg: '发送过于频繁' } }))
  await press('发送验证码')
  await page.getByText('发送过于频繁').waitFor()
  await page.unroute(codes)
  // This tap works only if the failed request hasn't started the countdown, which disables the
  // button.
  await press('发送验证码')
  await page.getByText('验证码发送成功').waitFor()
  await expect(shown.getByRole('button', { name: /^\d\ds$/ })).toBeDisabled()

  await fill({ '验 证 码': '4321', 申请备注: '' })
  await press('保存提交')
  await page.getByText('验证码错误或已过期').waitFor()
  await fill({ '验 证 码': smsCode })
  const filing = page.waitForRequest('**/mall/useragentapplyrecord/shop')
  await press('保存提交')
  expect((await filing).postDataJSON()).toEqual({
    type: 12,
    phone: '13800000002',
    contactName: '沈国强',
    code: smsCode,
    remark: '',
  })
  await page.getByText('申请成功').waitFor()
  // After filing, the page must not offer to submit the application again.
  await expect(shown.getByRole('button', { name: '保存提交' })).toHaveCount(0)

  await decideInOffice(page, '通过')
  await page.goto(`${inject('app')}/#/assetPackage/pages/upgrade/upgrade`)
  await expect(shown.getByText('直推代理')).toBeVisible()
})
