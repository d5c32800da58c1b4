import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { WorkerRecord } from '@/store/records'
import { getLoginAccessToken } from '@/store/service'
import type { WorkOrderService } from './workOrderServices'

const post = { httpMethod: 'POST' } as const

/** Profile of a service worker, as entered by the worker. */
export interface Worker extends WorkerRecord {
  pic_url?: string
  phone_mob?: string
  /** SMS code. Only sent on registration, like `password` and `comfirmpassword`. */
  code?: string
  password?: string
  comfirmpassword?: string
  /** Name on the identity card. */
  real_name?: string
  /** 1: male, 2: female. */
  sex?: Code
  province?: string
  city?: string
  area?: string
  /** Latitude and longitude, despite the field's name. */
  latitude?: { lat: Code; lng: Code }
  card_id?: string
  /** User id of the person who sent the invitation. */
  invitedCode?: string
  /** Photo of the worker holding the front of the identity card. `card_img_f` shows the back. */
  card_img_z?: string
  card_img_f?: string
  policy_url?: string[]
  certificate_url?: string[]
  other_url?: string[]
  cate_id?: Code
  cate_name?: string
  /** Services that the worker offers. */
  goods?: WorkOrderService[]
  emergency_contact?: string
  emergency_contact_number?: string
  /** Pictures of patents and qualifications. */
  flair_img?: string[]
}

export const workerCmd = <Data>(fields: {
  cmd: 'get' | 'add' | 'save'
  [field: string]: unknown
}): Promise<ScriptReply<Data>> =>
  scriptRequest('OrderMatching.worker_WorkerCmd', { ...fields }, { ...post, writes: fields.cmd !== 'get' })

/** Loads the user's own worker profile. */
export const getOwnWorker = (): Promise<ScriptReply<Worker | null>> =>
  workerCmd<Worker | null>({ cmd: 'get', cmd_value: '1', user_id: getLoginAccessToken()?.id })

/** Applies for permission to offer more services. `goods_list` and `img_url` hold several values, separated by commas. */
export const applyForAbilities = (application: {
  goods_list: string
  img_url: string
  worker_id?: string
  comment?: string
}) => scriptRequest('OrderMatching.worker_WorkerSkillApplyCmd', { ...application, cmd: 'add' }, post)
