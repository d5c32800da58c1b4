export { courses } from './courses.ts'
