import type { Part } from '../../app.ts'

export const learning: Part = () => {}
