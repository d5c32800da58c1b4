/*
 * Holds the rules of the worker forms: the blank record, the checks and the conversion to request
 * data. Each validator returns an entry per checked field, holding a message or a falsy value, so
 * callers must look at the values and not count the keys. `config.isShow` and the tenant decide
 * which checks apply. The payload functions return new objects, whereas `addMissingAbilityFields`
 * changes the worker it is given.
 */
import type { Worker } from '@/areas/workOrders/api/workers'
import type { WorkOrderService } from '@/areas/workOrders/api/workOrderServices'
import { is } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import { hasIdentityNumberFormat, validateMobile } from '@/common/texts'
import { config, isAppOf } from '@/config'

export const newWorker = (): Worker => ({
  pic_url: '',
  name: '',
  phone_mob: '',
  code: '',
  password: '',
  comfirmpassword: '',
  real_name: '',
  sex: 1,
  province: '',
  city: '',
  area: '',
  latitude: { lat: '', lng: '' },
  card_id: '',
  invitedCode: '',
  card_img_z: '',
  card_img_f: '',
  policy_url: [],
  certificate_url: [],
  other_url: [],
})

/** Whether workers need an identity card and an emergency contact. Some tenants don't require them. */
export const isWorkerIdentityRequired = (): boolean => !isAppOf('casualWorkerTenantId')

/**
 * An empty number gets its own text, which callers can replace. "12912345678" gets the format
 * message, and a valid number gives false.
 */
export function phoneError(phone?: string, emptyError = '请输入手机号码'): string | false {
  if (!phone) return emptyError
  return !validateMobile(phone) && '手机号码有误，请重填'
}

/** Returns the errors of the rows that all worker forms start with. */
const validateBasics = ({ pic_url, name, phone_mob }: Worker) => ({
  pic_url: !config.isShow && !pic_url && '请上传用户头像',
  name: !name && '请输入师傅名称',
  phone_mob: phoneError(phone_mob),
})

const validateSignIn = ({ code, password = '', comfirmpassword }: Worker) => ({
  code: !code && '请输入验证码',
  password: passwordError(password, comfirmpassword),
  comfirmpassword: password !== comfirmpassword && '密码不一致',
})

/**
 * The format is checked only once both entries match, so "abc123" with "abc124" reports just the
 * mismatch, on the repeated field.
 */
function passwordError(password: string, repeated?: string) {
  if (!password) return '请输入账号密码'
  return password === repeated && !/^\w{6,20}$/.test(password) && '请输入6-20个字母、数字、下划线密码'
}

/**
 * Both photos share the `photos` entry: the back is asked for only once the front is there. The
 * card number is checked whatever `config.isShow` says.
 */
function validatePapers({ card_id = '', card_img_z, card_img_f }: Worker) {
  const photos = !card_img_z ? '请上传手持正面身份证' : !card_img_f && '请上传手持反面身份证'
  return {
    card_id: !card_id ? '请输入身份证号' : !hasIdentityNumberFormat(card_id) && '请输入正确的身份证号',
    photos: config.isShow && photos,
  }
}

const validateCategory = ({ cate_id }: Worker) => ({
  cate_id: !config.isShow && !cate_id && '请选择师傅分类',
})

/**
 * Spreading false adds nothing, so tenants without the identity rule get no entries for papers.
 * The blank location of `newWorker` has an empty `lat` and counts as not chosen.
 */
export const validateWorkerRegistration = (worker: Worker): FieldErrors => ({
  ...validateBasics(worker),
  ...validateSignIn(worker),
  ...(isWorkerIdentityRequired() && validatePapers(worker)),
  latitude: config.isShow && !worker.latitude?.lat && '请选择你的位置',
  ...validateCategory(worker),
})

/**
 * Leaves out the SMS code, the passwords and the location, which only a registration checks.
 */
export const validateWorkerProfile = (worker: Worker): FieldErrors => ({
  ...validateBasics(worker),
  ...(isWorkerIdentityRequired() && validatePapers(worker)),
  ...validateCategory(worker),
  goods: !config.isShow && !worker.goods?.length && '请选择申请能力',
})

/** In the slim edition of the app, workers have only one name, so the name is also used as the real name. */
export const withNameAsRealNameInSlimEdition = (worker: Worker): Worker =>
  config.isShow ? worker : { ...worker, real_name: worker.name }

/** Adds the empty fields that the second step of the form needs. Existing values stay. */
export const addMissingAbilityFields = (worker: Worker): Worker =>
  Object.assign(worker, {
    emergency_contact: '',
    emergency_contact_number: '',
    flair_img: [],
    goods: [],
    ...worker,
  })

export const validateEmergencyContact = ({
  emergency_contact,
  emergency_contact_number,
}: Worker): FieldErrors =>
  isWorkerIdentityRequired()
    ? {
        emergency_contact: !emergency_contact && '请输入紧急联系人',
        emergency_contact_number: phoneError(emergency_contact_number, '请输入紧急联系人手机号码'),
      }
    : {}

/**
 * Ignores the order of the services. Ids must be unique within each list, because 1, 1 against 1,
 * 2 would count as the same.
 */
export const hasSameAbilities = (
  one: readonly WorkOrderService[],
  other: readonly WorkOrderService[],
): boolean => one.length === other.length && one.every(({ id }) => other.some((goods) => is(goods.id, id)))

/**
 * Ids 3 and 5 become "3,5". A missing or empty list becomes an empty string.
 */
const joinIds = (goods: readonly WorkOrderService[] = []) => goods.map(({ id }) => id).join()
const joinLinks = (links?: readonly string[] | null) => (links ?? []).join()

/**
 * `goods` is taken out and only its ids are sent, while lists such as `policy_url` stay lists.
 */
export const toWorkerApplicationPayload = ({ goods, flair_img, ...worker }: Worker) => ({
  ...worker,
  goods_ids: joinIds(goods),
  flair_img: joinLinks(flair_img),
})

export const toAbilityApplicationPayload = (worker: Worker) => ({
  ...withNameAsRealNameInSlimEdition(worker),
  goods_list: joinIds(worker.goods),
  img_url: joinLinks(worker.certificate_url),
  worker_id: worker.id,
})

/**
 * The joined strings must follow the spread, since they replace the lists of the same names.
 */
export const toWorkerProfilePayload = (worker: Worker) => ({
  ...withNameAsRealNameInSlimEdition(worker),
  goods_ids: joinIds(worker.goods),
  policy_url: joinLinks(worker.policy_url),
  certificate_url: joinLinks(worker.certificate_url),
  other_url: joinLinks(worker.other_url),
})
