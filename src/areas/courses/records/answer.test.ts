/*
 * Checks that an exam answer survives the way from the form to the payload and back. Each case
 * starts from a draft with all kinds of answers filled in, so fields that don't fit the question
 * type must be dropped.
 */
import { expect, test } from 'vitest'
import { toExamAnswerDraft, toExamAnswerPayload, parseOptions } from './answer'
import type { Exercise, ExerciseType } from './exam'

/**
 * Keys are joined in this order, so choosing 10 and then 2 gives "2,10". The order of selection or
 * a text sort would give "10,2".
 */
const option = JSON.stringify(['1', '2', '10'].map((item) => ({ item, msg: item })))
const exercise = (type: ExerciseType): Exercise => ({ exercises_id: '7', title: '', type, option })

/** Answers for all types of questions at once. The app must only send the answer that fits the question's type. */
const entered = {
  chosen: ['10', '2'],
  text: '先安抚, 再处理',
  pictures: ['/a.png', '/b.png'],
  videos: ['/c.mp4', '/d.mp4'],
  voice: { url: '/e.mp3', times: 0 },
}
const nothing = { chosen: [], text: '', pictures: [], videos: [], voice: undefined }

test.each([
  [1, { chosen: ['2'] }, '2', ''],
  [2, { chosen: ['10', '2'] }, '2,10', ''],
  [31, { text: entered.text }, entered.text, ''],
  [32, { text: entered.text, pictures: entered.pictures }, entered.text, '/a.png,/b.png'],
  [33, { voice: entered.voice }, '', '/e.mp3'],
  [34, { videos: entered.videos }, '', '/c.mp4,/d.mp4'],
] as const)(
  'sends and displays only the part of an exam answer that fits question type %s',
  (type, own, answer, files) => {
    const given = { ...entered, ...own, chosen: 'chosen' in own ? [...own.chosen] : entered.chosen }
    expect(toExamAnswerPayload(exercise(type), given)).toEqual({ answer, file_answer_url: files })
    const stored = { ...exercise(type), user_answer: answer, userExercises: { file_answer_url: files } }
    const shown = toExamAnswerDraft(stored)
    // The stored answer yields 2 before 10, but the case lists 10 first, so both sides are sorted.
    expect({ ...shown, chosen: [...shown.chosen].sort() }).toEqual({
      ...nothing,
      ...own,
      ...('chosen' in own && { chosen: [...own.chosen].sort() }),
    })
  },
)

test('reads a missing exam answer and invalid options as empty', () => {
  expect(toExamAnswerDraft({ ...exercise(32), user_answer: null, userExercises: null })).toEqual(nothing)
  // "{" can't be parsed, while "{}" and "null" are valid JSON but not lists.
  for (const broken of [undefined, null, '', '{', '{}', 'null'])
    expect(parseOptions({ option: broken })).toEqual([])
})
