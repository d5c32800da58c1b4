/*
 * Checks that the duration of a series lesson survives the conversion to form data and back, and
 * that it comes from the file of the selected medium.
 */
import { expect, test } from 'vitest'
import { toSeriesLessonDraft, toSeriesLessonPayload } from './seriesLesson'

const film = { exh_type: '3', video_url: '/film.mp4' }

test.each(['00:02:30', '0:2:30', '150', 150])(
  'keeps the stored duration of a series lesson: %j',
  (lesson_time) => {
    const { exh_type, lesson_time: saved } = toSeriesLessonPayload(
      toSeriesLessonDraft({ ...film, lesson_time }),
      '1',
    )
    expect([exh_type, saved]).toEqual([3, '00:02:30'])
  },
)

test('saves the duration of the selected file as the duration of a series lesson', () => {
  const draft = toSeriesLessonDraft({ ...film, lesson_time: 150 })
  // `Object.assign` changes the shared draft, so each call builds on the one before. The audio
  // file counts only once `exh_type` is 2, when 61.8 seconds become 00:01:01.
  const lasting = (change: object) => toSeriesLessonPayload(Object.assign(draft, change), '1').lesson_time
  draft.lengths['/talk.mp3'] = 61.8
  expect(lasting({ audio_url: '/talk.mp3' })).toBe('00:02:30')
  expect(lasting({ exh_type: 2 })).toBe('00:01:01')
  expect(lasting({ exh_type: 1, info: '<p>浸湿</p>' })).toBe('00:00:00')
})
