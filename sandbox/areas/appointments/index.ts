export { appointments } from './appointments.ts'
export { subjects } from './subjects.ts'
export { writeOff } from './writeOff.ts'
