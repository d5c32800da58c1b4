import type { NamedBookableSubject } from '@/areas/goods/api/bookableServices'
import type { Code } from '@/common/codes'
import type { FieldErrors } from '@/common/fieldErrors'
import type { BookableCandidate } from '../api/staff'

/** A person, a room or a device that customers can book, with details for the shop. */
export interface ShopSubject extends NamedBookableSubject {
  name?: string
  avatar?: string
  /** 1: person, other values: room or device. */
  status?: Code
  staff_id?: string
  staff_name?: string
  phone_tel?: string | null
  /** The services are in the first entry of this list. Other entries aren't used. */
  project_list?: (({ project?: string | null } | null)[] | null)[] | null
  wait_appoint?: Code
  history_appoint?: Code
}

/** 1: person, 3: room, 4: device. */
type SubjectKind = 1 | 3 | 4

interface BookableSubjectDraft {
  shop_id: string
  shop_name: string
  name: string
  /** List with the address of the picture. Empty if there is no picture. */
  avatar: string[]
  cate_id: SubjectKind
  /** 1: the shop has to accept each booking, 2: bookings are accepted automatically. */
  need_examine: 1 | 2
  /**
   * The selected worker. Worker, device and room (`place`) have separate fields, so that no input is lost when the user switches
   * between them.
   */
  staff?: BookableCandidate
  device?: BookableCandidate
  place: string
  /** Ids of the services that the person offers. */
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
  // Customers see this name when they book, so a person needs a name or a selected worker.
  name: cate_id === 1 && !name.trim() && !staff && '请输入主体名称或选择店员',
  services: cate_id === 1 && !services?.length && '请选择服务项目',
  device: cate_id === 4 && !device && '请选择设备id',
})

/** Creates the payload for saving a bookable person, room or device. `shopServices` are all services of the shop. */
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
