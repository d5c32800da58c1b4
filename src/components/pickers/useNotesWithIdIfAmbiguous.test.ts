import { expect, test } from 'vitest'
import { useNotesWithIdIfAmbiguous } from './useNotesWithIdIfAmbiguous'

test('shows the ids of people with the same name if nothing else distinguishes them', () => {
  const rows = [
    { id: '1', name: '王芳', phone: '13800000001' },
    { id: '2', name: '王芳', phone: '13800000002' },
    { id: 3, name: '李强', phone: null },
    { id: 4, name: '李强' },
    { id: 5, name: '赵敏' },
  ]
  const noteFor = useNotesWithIdIfAmbiguous<(typeof rows)[number]>(() => ({
    rows,
    valueKey: 'id',
    labelKey: 'name',
    noteOf: ({ phone }) => phone,
  }))
  expect(rows.map(noteFor)).toEqual(['13800000001', '13800000002', '编号:3', '编号:4', ''])
})
