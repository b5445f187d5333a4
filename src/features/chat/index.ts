export { default as ChatScreen } from './ChatScreen.vue';
export { useConversation, type Chat, type ChatPage } from './useConversation';
export type { ChatMessage, Draft, MessageKind } from './message';
