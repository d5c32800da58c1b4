import { smsCode } from '../../accounts.ts'
import type { Part } from '../../app.ts'
import { refuse } from '../../frame/refusal.ts'
import { scriptReply, sendJson } from '../../frame/replies.ts'
import { type Fields, type Query, paged, select } from '../../frame/rows.ts'
import { timeText } from '../../frame/values.ts'
import { newUser } from '../shared/session.ts'
import { type Worker, workerCategories } from './workers.samples.ts'
import { workGoods } from './workGoods.samples.ts'

const texts = ['name', 'real_name', 'phone_mob', 'pic_url', 'province', 'city', 'area', 'card_id'] as const
const fields = [...texts, 'sex', 'latitude', 'card_img_z', 'card_img_f', 'cate_id'] as const
const contact = ['emergency_contact', 'emergency_contact_number'] as const
const lists = ['policy_url', 'certificate_url', 'other_url', 'flair_img'] as const

/** Lists come as they are, or as their members joined by commas. */
const listOf = (sent: unknown) =>
  String(sent ?? '')
    .split(',')
    .filter(Boolean)

/** What a worker says of himself, without what else his request carries. */
const profileOf = (sent: Fields) =>
  Object.fromEntries([
    ...[...fields, ...contact].flatMap((field) => (field in sent ? [[field, sent[field]]] : [])),
    ...lists.flatMap((field) => (field in sent ? [[field, listOf(sent[field])]] : [])),
  ]) as Partial<Worker>

/** A good answer with a word for the user. */
const done = (word: string) => sendJson(scriptReply(0, word, null))

/** Service workers apply, are examined, and then keep their own record. */
export const workers: Part = (api, store) => {
  const { invitations, office, settings, users, workers } = store

  function shown({ goods_ids, ...worker }: Worker) {
    const goods = workGoods.filter(({ id }) => goods_ids.includes(id))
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

  /** Others see neither his identity card nor where he lives. */
  const publicly = (worker: Worker) => ({
    ...shown(worker),
    ...{ card_id: undefined, card_img_z: undefined, card_img_f: undefined, latitude: undefined },
  })

  function register(sent: Query) {
    const { name = '', phone_mob: phone = '', pic_url = '', password = '', invitedCode } = sent
    if (sent.code !== smsCode) refuse('验证码错误或已过期')
    if (users.rows.some((user) => user.phone === phone && !user.closed)) refuse('该手机号码已注册')
    if (office.hasFiled('师傅', phone)) refuse('您已提交过申请，请等待审核')
    const inviter = workers.rows.find((worker) => worker.user_id === invitedCode)
    // Shopkeepers invite, too, without being workers.
    const host = users.rows.find(({ id }) => id === invitedCode)
    if (invitedCode && !inviter && !host) refuse('邀请码不存在')
    const { parent_id, ...first } = inviter ?? workers.rows[0]!
    const shop_id = inviter?.shop_id ?? host?.shopId ?? first.shop_id

    const admit = () => {
      const account = newUser({ username: phone, type: '9', shopId: shop_id, tenantId: settings.tenant_id })
      const { id } = users.add({ ...account, password, phone, nickName: name, avatar: pic_url })
      workers.add({
        ...profileOf(sent),
        user_id: id,
        parent_id,
        shop_id,
        goods_ids: listOf(sent.goods_ids),
        create_time: timeText(),
        WellReceivedRate: 100,
      })
      if (inviter) invitations.add({ worker_id: inviter.id, pic_url, name, create_time: timeText() })
    }
    office.file({ kind: '师傅', name, phone, admit })
    return done('提交成功，请等待审核')
  }

  /** Nobody changes another one's record. */
  function own(id: unknown, user: { id: string } | undefined) {
    const worker = workers.get(id)
    return worker.user_id === user?.id ? worker : refuse('只能修改自己的资料')
  }

  const answers: Record<string, (sent: Query, user?: { id: string }) => unknown> = {
    get({ id, user_id }) {
      const worker = workers.rows.find((one) => (id ? one.id === id : one.user_id === user_id))
      return worker && (id ? publicly : shown)(worker)
    },
    add: register,
    save(sent, user) {
      const { id, phone_mob, goods_ids } = own(sent.id, user)
      // What he gives up goes at once.
      const kept = 'goods_ids' in sent ? listOf(sent.goods_ids) : goods_ids
      workers.change({
        ...profileOf(sent),
        id,
        phone_mob,
        goods_ids: goods_ids.filter((one) => kept.includes(one)),
      })
      return done('保存成功')
    },
  }
  api.script<Query>('OrderMatching.worker_WorkerCmd', ({ user, fields }) => {
    const { cmd = '' } = fields
    return (answers[cmd] ?? refuse(`${cmd} 不存在`))(fields, user)
  })

  // New abilities join the others when the platform has examined them.
  api.script<Query>('OrderMatching.worker_WorkerSkillApplyCmd', ({ user, fields }) => {
    const { id, name, phone_mob: phone } = own(fields.worker_id, user)
    const asked = listOf(fields.goods_list)
    if (!asked.length) refuse('请选择申请能力')
    const admit = () =>
      void workers.change({ id, goods_ids: [...new Set([...workers.get(id).goods_ids, ...asked])] })
    office.file({ kind: '师傅能力', name, phone, admit })
    return done('能力申请已提交，请等待审核')
  })

  /** Either list is narrowed down by one field, and sorted by one. */
  function listed(rows: Worker[], { field_name, field_value, sort_name, sort_value, page, limit }: Query) {
    const found = select(rows, {
      ...(field_name && { [field_name]: field_value }),
      ...(sort_name && { [sort_value === 'asc' ? 'ascs' : 'descs']: sort_name }),
    })
    const { records, total } = paged(found, { page, limit })
    return { list: records.map(publicly), total }
  }
  api.script<Query>('OrderMatching.worker_getAgentLinkList', ({ fields: { to_uid, cate_id, ...asked } }) =>
    listed(
      workers.rows.filter((one) => one.parent_id === to_uid && (!cate_id || one.cate_id === cate_id)),
      asked,
    ),
  )
  api.script<Query>('OrderMatching.worker_WorkerList', ({ fields }) => listed(workers.rows, fields))

  api.script('OrderMatching.worker_WorkerCateList', () => ({ list: workerCategories }))
}
