import type { FieldErrors } from '@/common/fieldErrors'
import type { PickedRegion } from '@/components/pickers/RegionSheet.vue'
import type { Course } from './course'
import type { Teacher, TeacherExtension, TeacherRecord } from './teacher'

/** Form data of a teacher's profile. */
interface TeacherProfile {
  info: Teacher & { image_url?: string }
  extendInfo: TeacherExtension
  recommended: Course[]
}

/** Fields that the user may clear. */
type ClearableFields = Pick<TeacherProfile, 'extendInfo' | 'recommended'>

const emptyExtension: Required<TeacherExtension> = {
  real_name: '',
  card_num: '',
  detail: '',
  city_id: '',
  city_name: '',
  graduate_school: '',
  placed_station: '',
  certification: '',
  honor: '',
  experience: '',
  adept_domain: '',
  service_object: '',
  adept_treat: '',
  consult_style: '',
}

const withoutEmptyFields = <Fields extends object>(record: Fields | null | undefined) =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => value)) as Partial<Fields>

/** Converts a teacher's record into form data. Returns null if the user isn't a teacher. */
export const toTeacherProfileDraft = (record: TeacherRecord | null): TeacherProfile | null =>
  record?.info?.id
    ? {
        info: { ...record.info, image_url: record.info.image_url ?? undefined },
        extendInfo: { ...emptyExtension, ...withoutEmptyFields(record.extendInfo) },
        recommended: record.recommendLessonList ?? [],
      }
    : null

export const validateTeacherProfile = ({ info }: TeacherProfile): FieldErrors => ({
  image_url: !info.image_url && '请上传老师头像',
  name: !info.name && '请输入老师名称',
})

/**
 * Returns the fields for the two requests that save a teacher's profile. The back end keeps the old value of missing fields, so
 * cleared fields are sent as empty text. Fields that were already empty are left out.
 */
export function toTeacherProfilePayload(
  { info, extendInfo, recommended }: TeacherProfile,
  before: ClearableFields,
): {
  teacher: Partial<Teacher> & { recommend_lesson_ids?: string }
  extension: TeacherExtension & { teacher_id: string }
} {
  const hadCourses = before.recommended.length > 0
  const emptied = Object.keys(withoutEmptyFields(before.extendInfo)).map((field) => [field, ''])
  return {
    teacher: {
      ...withoutEmptyFields(info),
      ...((recommended.length || hadCourses) && {
        recommend_lesson_ids: recommended.map(({ id }) => id).join(),
      }),
    },
    extension: { ...Object.fromEntries(emptied), ...withoutEmptyFields(extendInfo), teacher_id: info.id },
  }
}

/** Returns the codes of the province, the city and the district. */
export const regionCodes = ({ city_id }: TeacherExtension): string[] =>
  city_id ? [2, 4, 6].map((digits) => String(city_id).slice(0, digits)) : []

/** Converts the selected region into profile fields. Some cities have no districts, so the last available code is used. */
export const toCityFields = ({
  names,
  codes,
}: PickedRegion): Pick<TeacherExtension, 'city_name' | 'city_id'> => ({
  city_name: names.join(''),
  city_id: codes.filter(Boolean).at(-1),
})
