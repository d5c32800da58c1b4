export { chatEndpoints } from './chats.ts'
export { customerChatEndpoints } from './customerChats.ts'
export { noticeEndpoints } from './messages.ts'
