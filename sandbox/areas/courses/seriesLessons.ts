import type { EndpointGroup } from '../../api.ts'
import { filterAndSort } from '../../framework/createTable.ts'
import { refuse } from '../../framework/refusal.ts'

/** Fields of a lesson that school managers can edit. */
const editableFields = [
  'name',
  'status',
  'exh_type',
  'video_url',
  'audio_url',
  'zhibo_url',
  'info',
  'free_time',
  'lesson_time',
  'resource_url',
  'sort_val',
]

interface Fields {
  id?: string
  master_lesson_id: string
  name: string
}

/** Registers the endpoints with which school managers list and change the lessons of a series. */
export const seriesLessonEndpoints: EndpointGroup = (api, { seriesLessons, courses }) => {
  /** Returns the series that a lesson belongs to. Refuses the request if the user isn't allowed to change the series. */
  const requireOwnSeries = (id: unknown) => courses.getIfAllowed(seriesLessons.get(id).master_lesson_id)
  const lessonsOf = (master_lesson_id: string) => filterAndSort(seriesLessons.rows, { master_lesson_id })

  api.script<Fields>('education.lesson_getManagerChildLessonList', ({ fields }) => ({
    list: lessonsOf(courses.get(fields.master_lesson_id).id),
  }))

  api.script<Fields>('education.lesson_editChildLesson', ({ fields }) => {
    const { id, name } = fields
    const series = id ? requireOwnSeries(id) : courses.getIfAllowed(fields.master_lesson_id)
    if (lessonsOf(series.id).some((other) => other.name === name && other.id !== id))
      refuse('该系列中已有同名课程')
    const content = Object.fromEntries(
      Object.entries(fields).filter(([field]) => editableFields.includes(field)),
    )
    if (id) seriesLessons.change({ ...content, id })
    else
      seriesLessons.add({
        master_lesson_id: series.id,
        image_list: series.image_list,
        resource_url: '',
        ...content,
      })
    return null
  })

  api.script<Fields>('education.lesson_delChildLesson', ({ fields: { id } }) => {
    requireOwnSeries(id)
    return seriesLessons.remove(id)
  })
}
