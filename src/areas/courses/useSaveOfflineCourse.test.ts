import { expect, test, vi } from 'vitest'
import { ReplyError } from '@/api/reply'
import { Failure } from '@/platform/failure'
import { useSaveOfflineCourse } from './useSaveOfflineCourse'

const { edit, find } = vi.hoisted(() => ({ edit: vi.fn(), find: vi.fn() }))
vi.mock('./api/courses', () => ({ editOfflineCourse: edit }))
vi.mock('./findCourse', () => ({ findCourse: find }))

test('keeps correcting a new course that was added although its response got lost', async () => {
  const save = useSaveOfflineCourse()
  edit.mockRejectedValueOnce(new Failure('request:fail'))
  find.mockRejectedValueOnce(new Failure('request:fail'))
  await expect(save({ name: '扎染' })).rejects.toThrow('request:fail')

  find.mockResolvedValueOnce({ id: '7', name: '扎染' })
  edit.mockRejectedValueOnce(new ReplyError('名称已存在'))
  await expect(save({ name: '蓝染' })).rejects.toThrow('名称已存在')
  edit.mockResolvedValueOnce({ code: 0 })
  await save({ name: '蓝染体验' })
  expect(edit.mock.calls.map(([course]) => course)).toMatchObject([
    { name: '扎染' },
    { id: '7', name: '蓝染' },
    { id: '7', name: '蓝染体验' },
  ])
})
