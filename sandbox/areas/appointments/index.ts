export { appointments } from './appointments.ts'
export { relations } from './relations.ts'
export { subjects } from './subjects.ts'
export { writeOff } from './writeOff.ts'
