export { default as ChatScreen } from './ChatScreen.vue';
export type { Chat } from './useConversation';
export type { ChatMessage, MessageKind } from './message';
