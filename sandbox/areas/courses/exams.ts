import type { Part } from '../../app.ts'

export const exams: Part = () => {}
