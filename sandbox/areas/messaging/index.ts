export { chats } from './chats.ts'
export { customerTalks } from './customerTalks.ts'
export { messages } from './messages.ts'
