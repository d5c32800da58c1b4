export { chats } from './chats.ts'
export { messages } from './messages.ts'
