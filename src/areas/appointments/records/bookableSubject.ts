import type { NamedBookableSubject } from '@/areas/goods/api/bookableServices'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { BookableCandidate } from '../api/staff'

/** A subject as its shop sees it. */
export interface ShopSubject extends NamedBookableSubject {
  name?: string
  avatar?: string
  /** 1 a person of the shop. */
  status?: Code
  staff_id?: string
  staff_name?: string
  phone_tel?: string | null
  /** The services are the first entry. */
  project_list?: (({ project?: string | null } | null)[] | null)[] | null
  wait_appoint?: Code
  history_appoint?: Code
}

/** 1 a person, 3 a place, 4 a device. */
type SubjectKind = 1 | 3 | 4

interface BookableSubjectDraft {
  shop_id: string
  shop_name: string
  name: string
  /** The address of the picture, if there is one. */
  avatar: string[]
  cate_id: SubjectKind
  /** 1: the shop accepts each booking first, 2: it stands at once. */
  need_examine: 1 | 2
  /** What it stands for, each kind by itself: who looks at another one loses nothing. */
  staff?: BookableCandidate
  device?: BookableCandidate
  place: string
  /** Ids of the services that a person gives. */
  services?: string[] | null
}

export const newBookableSubject = (shop_id: string, shop_name = ''): BookableSubjectDraft => ({
  shop_id,
  shop_name,
  name: '',
  avatar: [],
  cate_id: 1,
  need_examine: 1,
  place: '',
})

export const validateBookableSubject = ({
  name,
  avatar,
  cate_id,
  staff,
  device,
  services,
}: BookableSubjectDraft): FieldErrors => ({
  avatar: !avatar.length && '请上传头像',
  // Customers would book nobody.
  name: cate_id === 1 && !name.trim() && !staff && '请输入主体名称或选择店员',
  services: cate_id === 1 && !services?.length && '请选择服务项目',
  device: cate_id === 4 && !device && '请选择设备id',
})

/** The record that is sent, for a shop with these services. */
export function toBookableSubjectPayload(
  draft: BookableSubjectDraft,
  shopServices: readonly { id: string; name: string }[],
) {
  const { shop_id, shop_name, name, avatar, cate_id, need_examine, staff, device, place } = draft
  const bound = { 1: staff, 3: { id: place, name: '' }, 4: device }[cate_id]
  return {
    shop_id,
    shop_name,
    name,
    avatar: avatar[0] ?? '',
    cate_id,
    need_examine,
    project_list: shopServices
      .filter(({ id }) => cate_id === 1 && draft.services?.includes(id))
      .map((one) => ({ project: one.name, project_id: one.id })),
    subject_id: bound?.id ?? '',
    subject_name: bound?.name ?? '',
    status: 0,
    is_setting: '',
    template_id: '',
  }
}

export type NewBookableSubjectPayload = ReturnType<typeof toBookableSubjectPayload>
