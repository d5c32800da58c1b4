import type { FieldErrors } from '@/common/fieldErrors'
import type { PickedRegion } from '@/components/pickers/RegionSheet.vue'
import type { Course } from './course'
import type { Teacher, TeacherExtension, TeacherRecord } from './teacher'

/** What a teacher's form changes. */
interface TeacherProfile {
  info: Teacher & { image_url?: string }
  extendInfo: TeacherExtension
  recommended: Course[]
}

/** What the user may clear. */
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

/** Nothing for somebody who is no teacher. */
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
 * The teacher and what else he tells, for the two calls that store them. The back end keeps what it isn't sent: what was
 * emptied goes as an empty text, while fields that were empty before stay out.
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

/** The codes of the province, the city and the district. */
export const regionCodes = ({ city_id }: TeacherExtension): string[] =>
  city_id ? [2, 4, 6].map((digits) => String(city_id).slice(0, digits)) : []

/** Some cities have no districts. */
export const toCityFields = ({
  names,
  codes,
}: PickedRegion): Pick<TeacherExtension, 'city_name' | 'city_id'> => ({
  city_name: names.join(''),
  city_id: codes.filter(Boolean).at(-1),
})
