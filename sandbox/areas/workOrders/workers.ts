import { smsCode } from '../../accounts.ts'
import type { EndpointGroup } from '../../api.ts'
import { type Fields, type Query, paginate, filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'
import { scriptReply, jsonResponse } from '../../framework/replies.ts'
import { timeText } from '../../framework/values.ts'
import { newUserFields } from '../shared/session.ts'
import { type Worker, workerCategories } from './workers.samples.ts'
import { workOrderServices } from './workOrderServices.samples.ts'

const texts = ['name', 'real_name', 'phone_mob', 'pic_url', 'province', 'city', 'area', 'card_id'] as const
const fields = [...texts, 'sex', 'latitude', 'card_img_z', 'card_img_f', 'cate_id'] as const
const contact = ['emergency_contact', 'emergency_contact_number'] as const
const lists = ['policy_url', 'certificate_url', 'other_url', 'flair_img'] as const

/** Converts an array or a comma-separated text to a list. */
const parseList = (sent: unknown) =>
  String(sent ?? '')
    .split(',')
    .filter(Boolean)

/** Picks the fields of a worker's profile from a request. */
const pickProfileFields = (sent: Fields) =>
  Object.fromEntries([
    ...[...fields, ...contact].flatMap((field) => (field in sent ? [[field, sent[field]]] : [])),
    ...lists.flatMap((field) => (field in sent ? [[field, parseList(sent[field])]] : [])),
  ]) as Partial<Worker>

/** Returns a success response with a message for the user. */
const successReply = (word: string) => jsonResponse(scriptReply(0, word, null))

/** Endpoints that list service workers, and with which workers apply to the platform and edit their own profile. */
export const workerEndpoints: EndpointGroup = (api, store) => {
  const { invitations, office, settings, users, workers } = store

  function toWorkerReply({ goods_ids, ...worker }: Worker) {
    const goods = workOrderServices.filter(({ id }) => goods_ids.includes(id))
    return {
      ...worker,
      cate_name: workerCategories.find(({ id }) => id === worker.cate_id)?.name,
      goods,
      goods_list: goods.map((one) => one.goods_name),
      service_count: store.workOrders.rows.filter(
        (order) => order.worker_id === worker.id && order.status >= 72,
      ).length,
    }
  }

  /** Returns a worker's profile for other users. Leaves out the identity card and the worker's location. */
  const toPublicWorkerReply = (worker: Worker) => ({
    ...toWorkerReply(worker),
    ...{ card_id: undefined, card_img_z: undefined, card_img_f: undefined, latitude: undefined },
  })

  function registerWorker(sent: Query) {
    const { name = '', phone_mob: phone = '', pic_url = '', password = '', invitedCode } = sent
    if (sent.code !== smsCode) refuse('验证码错误或已过期')
    if (users.rows.some((user) => user.phone === phone && !user.closed)) refuse('该手机号码已注册')
    if (office.hasFiled('师傅', phone)) refuse('您已提交过申请，请等待审核')
    const inviter = workers.rows.find((worker) => worker.user_id === invitedCode)
    // The invitation can come from a shop owner, who has no worker record.
    const host = users.rows.find(({ id }) => id === invitedCode)
    if (invitedCode && !inviter && !host) refuse('邀请码不存在')
    const { parent_id, ...first } = inviter ?? workers.rows[0]!
    const shop_id = inviter?.shop_id ?? host?.shopId ?? first.shop_id

    const admit = () => {
      const account = newUserFields({
        username: phone,
        type: '9',
        shopId: shop_id,
        tenantId: settings.tenant_id,
      })
      const { id } = users.add({ ...account, password, phone, nickName: name, avatar: pic_url })
      workers.add({
        ...pickProfileFields(sent),
        user_id: id,
        parent_id,
        shop_id,
        goods_ids: parseList(sent.goods_ids),
        create_time: timeText(),
        WellReceivedRate: 100,
      })
      if (inviter) invitations.add({ worker_id: inviter.id, pic_url, name, create_time: timeText() })
    }
    office.file({ kind: '师傅', name, phone, admit })
    return successReply('提交成功，请等待审核')
  }

  /** Returns the user's own worker record. Refuses the request if the record belongs to another user. */
  function requireOwnWorker(id: unknown, user: { id: string } | undefined) {
    const worker = workers.get(id)
    return worker.user_id === user?.id ? worker : refuse('只能修改自己的资料')
  }

  const commands: Record<string, (sent: Query, user?: { id: string }) => unknown> = {
    get({ id, user_id }) {
      const worker = workers.rows.find((one) => (id ? one.id === id : one.user_id === user_id))
      return worker && (id ? toPublicWorkerReply : toWorkerReply)(worker)
    },
    add: registerWorker,
    save(sent, user) {
      const { id, phone_mob, goods_ids } = requireOwnWorker(sent.id, user)
      // Workers can remove services from their profile. New services need the platform's approval, so they aren't added here.
      const kept = 'goods_ids' in sent ? parseList(sent.goods_ids) : goods_ids
      workers.change({
        ...pickProfileFields(sent),
        id,
        phone_mob,
        goods_ids: goods_ids.filter((one) => kept.includes(one)),
      })
      return successReply('保存成功')
    },
  }
  api.script<Query>('OrderMatching.worker_WorkerCmd', ({ user, fields }) => {
    const { cmd = '' } = fields
    return (commands[cmd] ?? refuse(`${cmd} 不存在`))(fields, user)
  })

  // Receives a worker's application for more services. After the platform's approval, the services are added to the profile.
  api.script<Query>('OrderMatching.worker_WorkerSkillApplyCmd', ({ user, fields }) => {
    const { id, name, phone_mob: phone } = requireOwnWorker(fields.worker_id, user)
    const asked = parseList(fields.goods_list)
    if (!asked.length) refuse('请选择申请能力')
    const admit = () =>
      void workers.change({ id, goods_ids: [...new Set([...workers.get(id).goods_ids, ...asked])] })
    office.file({ kind: '师傅能力', name, phone, admit })
    return successReply('能力申请已提交，请等待审核')
  })

  /** Returns a page of workers. The list can be filtered by one field and sorted by one field. */
  function listWorkers(
    rows: Worker[],
    { field_name, field_value, sort_name, sort_value, page, limit }: Query,
  ) {
    const found = filterAndSort(rows, {
      ...(field_name && { [field_name]: field_value }),
      ...(sort_name && { [sort_value === 'asc' ? 'ascs' : 'descs']: sort_name }),
    })
    const { records, total } = paginate(found, { page, limit })
    return { list: records.map(toPublicWorkerReply), total }
  }
  api.script<Query>('OrderMatching.worker_getAgentLinkList', ({ fields: { to_uid, cate_id, ...asked } }) =>
    listWorkers(
      workers.rows.filter((one) => one.parent_id === to_uid && (!cate_id || one.cate_id === cate_id)),
      asked,
    ),
  )
  api.script<Query>('OrderMatching.worker_WorkerList', ({ fields }) => listWorkers(workers.rows, fields))

  api.script('OrderMatching.worker_WorkerCateList', () => ({ list: workerCategories }))
}
