import type { Part } from '../../app.ts'

export const schedule: Part = () => {}
