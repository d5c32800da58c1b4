import { scriptRequest } from '@/api/clients/signed'
import type { ScriptReply } from '@/api/reply'
import type { Code } from '@/common/codes'
import type { WorkerRecord } from '@/store/records'
import { getLoginAccessToken } from '@/store/service'
import type { WorkOrderService } from './workOrderServices'

const post = { httpMethod: 'POST' } as const

/** What a service worker says of himself. */
export interface Worker extends WorkerRecord {
  pic_url?: string
  phone_mob?: string
  /** The SMS code, the password and its repetition: only of whoever registers. */
  code?: string
  password?: string
  comfirmpassword?: string
  /** As on his identity card. */
  real_name?: string
  /** 1 is male, 2 female. */
  sex?: Code
  province?: string
  city?: string
  area?: string
  /** Both of them. */
  latitude?: { lat: Code; lng: Code }
  card_id?: string
  /** The user id of the worker who has invited him. */
  invitedCode?: string
  /** He holds his identity card up, its front and its back. */
  card_img_z?: string
  card_img_f?: string
  policy_url?: string[]
  certificate_url?: string[]
  other_url?: string[]
  cate_id?: Code
  cate_name?: string
  /** What he can serve. */
  goods?: WorkOrderService[]
  emergency_contact?: string
  emergency_contact_number?: string
  /** Patents and qualifications. */
  flair_img?: string[]
}

export const workerCmd = <Data>(fields: {
  cmd: 'get' | 'add' | 'save'
  [field: string]: unknown
}): Promise<ScriptReply<Data>> =>
  scriptRequest('OrderMatching.worker_WorkerCmd', { ...fields }, { ...post, writes: fields.cmd !== 'get' })

/** The service worker that the user is. */
export const getOwnWorker = (): Promise<ScriptReply<Worker | null>> =>
  workerCmd<Worker | null>({ cmd: 'get', cmd_value: '1', user_id: getLoginAccessToken()?.id })

/** Asks for more abilities; several goods and pictures go joined by commas. */
export const applyForAbilities = (application: {
  goods_list: string
  img_url: string
  worker_id?: string
  comment?: string
}) => scriptRequest('OrderMatching.worker_WorkerSkillApplyCmd', { ...application, cmd: 'add' }, post)
