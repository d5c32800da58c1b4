import type { EndpointGroup } from '../../api.ts'
import { paginate, createTable } from '../../framework/createTable.ts'
import { timeText } from '../../framework/values.ts'
import { sampleSelfReports, sampleSelfReportTasks, sampleDiaryEntries } from './diary.samples.ts'

const dayOf = (time: string) => time.slice(0, 10)

function mondayOf(time: string): string {
  const day = new Date(`${dayOf(time)}T00:00:00`)
  day.setDate(day.getDate() - ((day.getDay() + 6) % 7))
  return dayOf(timeText(day))
}

/**
 * Functions that return the day, week or month to which a time belongs. The index is the code for the form's frequency. 0: at any
 * time, 1: daily, 2: weekly, 3: monthly.
 */
const reportPeriods = [dayOf, dayOf, mondayOf, (time: string) => time.slice(0, 7)]

/** Registers the endpoints for health diaries and for the forms that customers fill in regularly. */
export const healthDiaryEndpoints: EndpointGroup = (api, { healthFiles }) => {
  const dynamics = createTable(sampleDiaryEntries(healthFiles.rows))
  const templates = sampleSelfReportTasks()
  const collections = sampleSelfReports(healthFiles.rows, templates)

  api.get('/health-service/customerDynamic/page', ({ query }) =>
    paginate(dynamics.rows, { ...query, descs: 'create_time' }),
  )
  api.post('/health-service/customerDynamic/record', ({ user, body }) =>
    dynamics.add({ ...body, nickname: user.nickName }),
  )
  api.get(
    '/health-service/collectTemplate/list',
    ({ query: { fileId, reportTimeStart: asked = timeText() } }) =>
      templates.map((template) => {
        const span = reportPeriods[template.remindFrequency]!
        const reported = collections.some(
          (done) =>
            done.fileId === fileId && done.templateId === template.id && span(done.time) === span(asked),
        )
        return { ...template, reported }
      }),
  )
  api.get('/health-service/collect/healthCalendar', ({ query: { fileId, month = '' } }) => {
    const times = collections.filter((done) => done.fileId === fileId).map(({ time }) => time)
    const inMonth = times.filter((time) => time.replace('-', '').startsWith(month))
    return [...new Set(inMonth.map((time) => Number(time.slice(8, 10))))].sort((a, b) => a - b)
  })
}
